/*
 * Connects the wheel's animation with the scene. Each value written to the `angle` property goes
 * through `SetAngle`, which turns the disc, ticks and leans the pointer, while the two calls are
 * passed on to the screen.
 */
#include "economy/videos/wheel/RewardWheelAnimationEvents.h"

#include "economy/videos/wheel/RewardWheelScreen.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RewardWheelAnimationEvents::SetAngle(float value) {
    constexpr float Slot = RewardWheelScreen::DegreesPerSlot;
    constexpr float MostLean = 26; // degrees
    const float before = std::exchange(angle, value);
    if (!disc || !pointer) return; // content is still being read
    disc->SetLocalRotation(FromEuler({0, 0, angle}));
    // The rounded number changes halfway between two slot centres, at the edge of a piece. A step
    // across several edges ticks once.
    if (RoundToInt(angle / Slot) != RoundToInt(before / Slot)) tick.Play();

    // The edge of a piece pushes the pointer aside, and it falls back as the edge passes.
    const float offCentre = std::remainder(angle, Slot) / (Slot / 2);
    // `offCentre` is 0 in the middle of a piece and 1 or -1 at its edges. The pointer is pushed
    // while the wheel moves away from the middle, in either direction.
    const bool isPushed = (offCentre > 0) == (angle > before);
    // The lean grows with the square: halfway to the edge it is 6.5 degrees, at the edge 26.
    pointer->SetLocalRotation(FromEuler({0, 0, isPushed ? -MostLean * offCentre * std::abs(offCentre) : 0}));
}

void RewardWheelAnimationEvents::PositionReward() { screen->PositionReward(); }
void RewardWheelAnimationEvents::SpinEnded() { screen->SpinEnded(); }

void RewardWheelAnimationEvents::Register() {
    using This = RewardWheelAnimationEvents;
    Class<This, Component>("RewardWheelAnimationEvents")
        .Field("Screen", &This::screen)
        .Field("Disc", &This::disc)
        .Field("Pointer", &This::pointer)
        .Field("Tick", &This::tick)
        .Property("angle", &This::angle, &This::SetAngle)
        .Call("PositionReward", &This::PositionReward)
        .MustBeCalled()
        .Call("SpinEnded", &This::SpinEnded)
        .MustBeCalled();
}

}
