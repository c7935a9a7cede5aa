/*
 * Makes the jet bike's flame, its slide effect and its propeller effects, and steers them through
 * the ride. `OnAwake` has to run first, since the other methods use what it makes without
 * checking. Idle effects and speedups both write the one propeller speed, which `RotatePropellers`
 * turns into motion for the time that its caller passes in.
 */
#include "run/setpieces/gadgets/vehicles/JetBikeController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void JetBikeController::OnAwake() {
    GadgetController::OnAwake();
    AddExhaust(*exhaustJoint);
    roadSlide = &Instantiate(*roadSlidePrefab, &GetTransform());
    roadSlide->SetActive(false);
    propellerMotionLeft = &Instantiate(*propellerMotionPrefab, leftPropellerJoint.Get());
    propellerMotionRight = &Instantiate(*propellerMotionPrefab, rightPropellerJoint.Get());
    // This comes last because the override also switches the two propeller effects, which must
    // exist by then.
    EnableIdleEffects(false, true);
}

void JetBikeController::EnableIdleEffects(bool enable, bool instant) {
    GadgetController::EnableIdleEffects(enable, instant);
    propellerSpeed = enable ? PropellerSpeedNormal : 0;
    propellerMotionLeft->SetActive(enable);
    propellerMotionRight->SetActive(enable);
}

void JetBikeController::Speedup(bool enable, bool autostop, bool instant) {
    GadgetController::Speedup(enable, autostop, instant);
    // The end of a speedup sets the normal speed and not zero, so the propellers turn afterwards
    // even if the idle effects were off.
    propellerSpeed = enable ? PropellerSpeedFast : PropellerSpeedNormal;
}

void JetBikeController::SlideStart() {
    roadSlide->SetActive(true);
    PlayExhausts("Slide", false);
}

void JetBikeController::SlideEnd() { roadSlide->SetActive(false); }

void JetBikeController::ResetEffects() {
    SlideEnd();
    Speedup(false, true, false);
}

void JetBikeController::RotatePropellers(float deltaTime) {
    // The angle grows with the time passed: 0.02 seconds give 24 degrees at the normal speed and
    // 40 at the fast one.
    leftPropellerJoint->Turn(Up * (propellerSpeed * deltaTime));
    rightPropellerJoint->Turn(Up * (propellerSpeed * deltaTime));
}

void JetBikeController::Register() {
    using This = JetBikeController;
    Class<This, GadgetController>("JetBikeController")
        .Field("leftPropellerJoint", &This::leftPropellerJoint)
        .Field("rightPropellerJoint", &This::rightPropellerJoint)
        .Field("exhaustJoint", &This::exhaustJoint)
        .Field("roadSlidePrefab", &This::roadSlidePrefab)
        .Field("propellerMotionPrefab", &This::propellerMotionPrefab);
}

}
