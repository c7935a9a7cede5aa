/*
 * Places an object anew late in each frame, at a point of the lens's picture plus a sway, so that
 * it stays put in the picture however the camera moves. Without a lens it leaves the object where
 * it is and looks again in the next frame.
 */
#include "effects/scenery/Floating.h"

#include "effects/scenery/PictureLens.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

static PictureLens* LensThatSees(const SceneObject& object) {
    // The first camera that has a lens and draws the object's layer.
    for (const Camera* camera : Camera::All())
        if (auto* lens = camera->GetComponent<PictureLens>(); lens && (camera->layers >> object.layer & 1)) return lens;
    return nullptr;
}

void Floating::EachLateFrame() {
    if (!lens) lens = LensThatSees(GetObject());
    if (!lens) return;
    // Wraps after two periods, not one: the sway up and down makes 1.5 rounds in each, so only
    // after two are both sines back at their start and no jump shows.
    const float turn =
        static_cast<float>(std::fmod(ObjectClock::SinceStart(*this) / std::max(period, 1.0f), 2.0)) * 2 * Pi;
    const float sky = PictureLens::SkyAbove(lens->GetComponent<Camera>()->PixelSize());
    // Up and down take half as long again, so that it never draws a plain line.
    const Vector2 at = place + sways * Vector2(std::sin(turn), std::sin(turn * 1.5f)) - Vector2(0, sky * rises);
    GetTransform().SetPosition(TransformPoint(lens->PlaneAt(distance), {at, 0}));
}

void Floating::Register() {
    Class<Floating, Component>("Floating")
        .Field("lens", &Floating::lens)
        .Field("place", &Floating::place)
        .Field("distance", &Floating::distance)
        .Field("rises", &Floating::rises)
        .Field("sways", &Floating::sways)
        .Field("period", &Floating::period);
}

}
