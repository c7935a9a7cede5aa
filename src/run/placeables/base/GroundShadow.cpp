#include "run/placeables/base/GroundShadow.h"

#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GroundShadow::Draw(DrawList& list) {
    static const ValueId GroundHeight("_ShadowOffset");
    const float height = std::min(GetTransform().Position().y + 0.1f, list.Eye().y);
    const Material* below = nullptr;
    for (const Ref<Material>& level : materials)
        if (level->values.GetFloat(GroundHeight) <= height) below = level;
    if (below) list.AddMesh(*mesh, 0, *below, nullptr, GetTransform().LocalToWorld(), sortingOrder);
}

void GroundShadow::Register() { Class<GroundShadow, BarShadow>("GroundShadow"); }

}
