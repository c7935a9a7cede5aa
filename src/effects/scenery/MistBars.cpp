/*
 * Draws soft bars that swing from side to side in the picture of a camera's PictureLens. On each
 * draw the mesh is built anew by AddTo from the bars, the look and the time since the start, so no
 * movement is stored between frames. AddTo keeps no state and can fill another mesh as well.
 */
#include "effects/scenery/MistBars.h"

#include "effects/scenery/PictureLens.h"
#include "effects/scenery/WorldLook.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The bars are placed by the camera's lens and not by this object, so the bounds are made too
// large to rule them out.
Bounds MistBars::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void MistBars::AddTo(InterfaceMesh& mesh, const List<Bar>& bars, const WorldLook& look, float alpha, double seconds) {
    for (const Bar& bar : bars) {
        // The remainder is taken as a double, so that movement stays smooth after a long time.
        // Periods below 1 count as 1, which also avoids dividing by 0. After 50 seconds a period
        // of 40 is at a quarter turn.
        const float turn = static_cast<float>(std::fmod(seconds / std::max(bar.period, 1.0f), 1.0)) * 2 * Pi;
        const float x = bar.place.x + bar.drift * std::sin(turn + bar.place.y); // not all the same way
        const Colour colour{look.horizon.r, look.horizon.g, look.horizon.b, bar.strength * alpha};
        mesh.AddRoundBox({x - bar.length / 2, bar.place.y - bar.thickness / 2, bar.length, bar.thickness},
                         bar.thickness, 1, colour);
    }
}

void MistBars::Draw(DrawList& list) {
    const auto* lens = list.GetCamera() ? list.GetCamera()->GetComponent<PictureLens>() : nullptr;
    if (!lens || !look) return;
    if (!material) {
        material = Material::Make("sprite");
        material->queue = 1001; // right after the backdrop
    }
    mesh.Clear();
    AddTo(mesh, bars, *look, 1, ObjectClock::SinceStart(*this));
    // Just before the far plane. PlaneAt grows with the distance, so this changes the depth of the
    // bars but not their size on screen.
    list.Add({.vertices = mesh.vertices,
              .triangles = mesh.triangles,
              .material = material.get(),
              .place = lens->PlaneAt(list.GetCamera()->far * 0.9f)});
}

void MistBars::Register() {
    RecordClass<Bar>("MistBar")
        .Field("place", &Bar::place)
        .Field("length", &Bar::length)
        .Field("thickness", &Bar::thickness)
        .Field("strength", &Bar::strength)
        .Field("drift", &Bar::drift)
        .Field("period", &Bar::period);
    Class<MistBars, Renderer>("MistBars").Field("look", &MistBars::look).Field("bars", &MistBars::bars);
}

}
