#include "hub/builder/world/RaccoonBuilderController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "hub/builder/world/RaccoonTypeData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RaccoonBuilderController::ToggleShadow(bool visible) {
    if (raccoonShadow) raccoonShadow->SetActive(visible);
}

void RaccoonBuilderController::SetBoundsForIntroAnimation() {
    for (const auto& renderer : renderers)
        if (renderer->Name() != "body" && renderer->localBounds) renderer->localBounds->centre.y = -0.6f;
}

void RaccoonBuilderController::Register() {
    using This = RaccoonBuilderController;
    Class<This, Component>("RaccoonBuilderController")
        .Field("RaccoonAnimation", &This::raccoonAnimation)
        .Field("RaccoonShadow", &This::raccoonShadow)
        .Field("Renderers", &This::renderers)
        .Field("CharacterRootJoint", &This::characterRootJoint)
        .Field("CharacterAddonJoint", &This::characterAddonJoint);
    Enumeration<RaccoonWorkerType>("RaccoonWorkerType",
                                   {{"Small", RaccoonWorkerType::Small}, {"Big", RaccoonWorkerType::Big}});
    Class<RaccoonTypeData, Asset>("RaccoonTypeData")
        .Field("WorkerType", &RaccoonTypeData::type)
        .Field("PrefabLOD0", &RaccoonTypeData::prefabLOD0)
        .Field("PrefabLOD1", &RaccoonTypeData::prefabLOD1);
}

}
