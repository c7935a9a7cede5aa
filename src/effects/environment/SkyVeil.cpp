#include "effects/environment/SkyVeil.h"

#include "effects/scenery/PictureLens.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SkyVeil::Announce(WorldLook& coming) {
    announced = look = &coming;
    PaintAhead();
}

void SkyVeil::Draw(DrawList& list) {
    static const ValueId Transparency("_Transparency");
    const Camera* camera = list.GetCamera();
    if (!camera || camera != GetComponentInParent<Camera>() || !SharedMaterial()) return;
    const float covered = SharedMaterial()->values.GetFloat(Transparency);
    if (covered <= 0) return;
    if (announced.Get() == WorldLook::Shown()) announced = nullptr;
    look = announced ? announced.Get() : WorldLook::Shown();
    RunLandscape::Draw(list);

    const auto* lens = camera->GetComponent<PictureLens>();
    if (!lens || !look) return;
    if (!mist) {
        mist = Material::Make("interface");
        mist->queue = SharedMaterial()->queue + 1;
    }
    mesh.Clear();
    MistBars::AddTo(mesh, bars, *look, covered, ObjectClock::SinceStart(*this));
    list.Add({.vertices = mesh.vertices,
              .triangles = mesh.triangles,
              .material = mist.get(),
              .place = lens->PlaneAt(camera->far / 2),
              .sortingOrder = sortingOrder});
}

void SkyVeil::Register() { Class<SkyVeil, RunLandscape>("SkyVeil").Field("bars", &SkyVeil::bars); }

}
