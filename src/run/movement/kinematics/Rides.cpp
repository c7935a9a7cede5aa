/*
 * Hands rides and charges to the run's interludes, and moves the character's height itself while
 * under a kite or in the laser ship. The Start and Stop methods pass their values on to rope,
 * charge, kite or snowball. The kite and ship parts keep their own state machines, which share
 * airPosition and ResetJump with ordinary jumping. In both, the start method sets heights and
 * state, and an update method moves them on by distance run or by time. The flooded board instead
 * raises the ground the character runs on.
 */
#include "run/movement/kinematics/AbstractCharacterPathKinematics.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Maths.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"

namespace Brenvik::Velmora {

using namespace Engine;

// What things on the track set off. The interludes take what it needs from the run.

void AbstractCharacterPathKinematics::StartSliding(float slidingFOV, float delay, float speedIncreaseAmount) {
    runnerController->interludes->rope.Begin(slidingFOV, delay, speedIncreaseAmount);
}

void AbstractCharacterPathKinematics::StopSliding() {
    runnerController->interludes->rope.End(Interlude::Ending::Played);
}

// Shares the one charge interlude with StartSnowpileCharge; the last argument, true here and false
// there, tells the two apart.
void AbstractCharacterPathKinematics::StartCheckpointCharge(float fov, float extraSpeed) {
    runnerController->interludes->charge.Begin(fov, extraSpeed, true);
}

void AbstractCharacterPathKinematics::TriggerImpactAnimation() { runnerController->interludes->charge.Strike(); }

// Ends whichever charge is on, so one begun by a snowpile stops here too.
void AbstractCharacterPathKinematics::ResetCheckpointCharge() { StopCharging(); }

void AbstractCharacterPathKinematics::StartSnowpileCharge(float fov, float extraSpeed) {
    // A snowpile met while the snowball is on starts no charge.
    if (!runnerController->interludes->snowball.IsOn())
        runnerController->interludes->charge.Begin(fov, extraSpeed, false);
}

void AbstractCharacterPathKinematics::StopCharging() {
    runnerController->interludes->charge.End(Interlude::Ending::Played);
}

void AbstractCharacterPathKinematics::StartKiting(float extraSpeed, float delay) {
    runnerController->interludes->kite.Begin(extraSpeed, delay);
}

void AbstractCharacterPathKinematics::StopKiting() { runnerController->interludes->kite.LetGo(); }

void AbstractCharacterPathKinematics::StartSnowball(float duration) {
    runnerController->interludes->snowball.Begin(duration);
}

// The flight under a kite.

void AbstractCharacterPathKinematics::TakeOff() {
    constexpr float rise = 10;
    // Read before ResetJump and written back after it, so that the flight starts from the present
    // height whatever the reset does to airPosition.
    const float height = airPosition;
    ResetJump(true);
    wasJumpTriggeredThisFrame = true; // or a landing in this update would end the flight
    airPosition = height;
    startingKiteAirPosition = height;
    previousKiteAirPosition = height;
    // A take-off at 1.5 aims for 11.5.
    targetKiteAirPosition = height + rise;
    kiteHeightOffsetProgress = 0;
    kiteState = KitingState::Ascending;
    isKiting = true;
}

void AbstractCharacterPathKinematics::UpdateKiteHeight(float deltaTime) {
    // Progress counts distance run, not time, so a faster run also climbs faster. At speed 10, a
    // deltaTime of 0.02 and a change speed of 0.05, each update adds 0.01 and the move takes 20
    // units of track.
    kiteHeightOffsetProgress += currentSpeed * deltaTime * kiteHeightChangeSpeed;
    // The last update can overshoot 1, and the curve must not be read beyond its end.
    const float eased = kiteAscendingCurve->Evaluate(Clamp01(kiteHeightOffsetProgress));
    airPosition = Lerp(previousKiteAirPosition, targetKiteAirPosition, eased);
    if (kiteHeightOffsetProgress < 1) return;
    kiteHeightOffsetProgress = 0;
    // The height reached becomes the start of the next move.
    previousKiteAirPosition = airPosition;
    // Any state but Ascending ends in None, so a finished descent closes the flight.
    kiteState = kiteState == KitingState::Ascending ? KitingState::Kiting : KitingState::None;
}

void AbstractCharacterPathKinematics::ComeDown() {
    // From here on ground gravity brings the character down.
    isKiting = false;
    // The height kept by TakeOff, not the ground: a flight begun at 1.5 aims for 1.5 again.
    targetKiteAirPosition = startingKiteAirPosition;
    // A finished ascent leaves 0 here, but one cut short does not.
    kiteHeightOffsetProgress = 0;
    kiteState = KitingState::Descending;
}

// The laser ship.

void AbstractCharacterPathKinematics::StartLaserShip() {
    // A second call during the ride ends it.
    if (isLaserShiping) {
        StopLaserShip();
        return;
    }
    currentRunnerState = Runner::RunnerState::LaserShiping; // first, so that the reset takes the ship's jump
    ResetJump(true);
    isLaserShiping = true;
    currentLaserShipState = LaserShipState::Ascending;
    // Set after ResetJump, so that the reset cannot undo it.
    airPosition = TargetLaserShipAirPosition;
    laserShipHeightOffsetProgress = 0;
    cameraFollowPlayer->SetAnimatedCameraMode({.startBlend = 2, .animationEnd = 2.5f, .clamped = false});
    characterController->EnableRenderers(false);
}

void AbstractCharacterPathKinematics::StopLaserShip() {
    currentRunnerState = Runner::RunnerState::Running;
    isLaserShiping = false;
    // UpdateLaserShip does nothing in this state, so it no longer moves airPosition.
    currentLaserShipState = LaserShipState::Descending;
    characterController->EnableRenderers(true);
}

void AbstractCharacterPathKinematics::UpdateLaserShip(float deltaTime) {
    if (currentLaserShipState == LaserShipState::Jumping || currentLaserShipState == LaserShipState::Diving) {
        if (deltaTime > 0) UpdateLaserShipJump(deltaTime);
    } else if (currentLaserShipState == LaserShipState::Ascending) {
        // The ship starts at its height, so the ascent only takes time.
        laserShipHeightOffsetProgress += currentSpeed * deltaTime * LaserShipHeightChangeSpeed;
        if (laserShipHeightOffsetProgress >= 1) currentLaserShipState = LaserShipState::Flying;
    }
}

void AbstractCharacterPathKinematics::LaserShipUpAction() {
    if (currentLaserShipState == LaserShipState::Jumping) return;
    // A jump out of a dive plays no clip of its own; zeroOut makes it stop at the flying height
    // instead of shooting past it.
    if (currentLaserShipState == LaserShipState::Diving)
        zeroOut = true;
    else
        mainCharacterAnimationController->SetAnimationAction(Animation::Action::Jump);
    StartLaserShipJump(LaserShipState::Jumping);
}

void AbstractCharacterPathKinematics::LaserShipDownAction() {
    if (currentLaserShipState == LaserShipState::Diving) return;
    if (currentLaserShipState == LaserShipState::Jumping)
        zeroOut = true;
    else
        mainCharacterAnimationController->SetAnimationAction(Animation::Action::Duck);
    // The update multiplies by a sign that is -1 in a dive. With gravity -30, the flip gives 30
    // and the sign makes it -30 again, so jumpSpeed falls as in a jump.
    gravity = -gravity; // a dive is a jump mirrored downwards
    StartLaserShipJump(LaserShipState::Diving);
}

void AbstractCharacterPathKinematics::StartLaserShipJump(LaserShipState kind) {
    currentLaserShipState = kind;
    jumpSpeed = initialJumpSpeed;
    lastJumpHeight = airPosition;
    // A tiny first step takes the ship off its flying height within this call.
    UpdateLaserShipJump(0.001f);
}

void AbstractCharacterPathKinematics::UpdateLaserShipJump(float deltaTime) {
    const bool jumping = currentLaserShipState == LaserShipState::Jumping;
    const float sign = jumping ? 1 : -1;
    jumpSpeed += sign * gravity * deltaTime;
    const float step = sign * (jumpSpeed + gravity * deltaTime * 0.5f) * deltaTime;
    airPosition += step;

    // The direction counts as well as the height, since a jump starts exactly at the flying height
    // and would otherwise end at once.
    const bool cameDown = step < 0 && airPosition <= TargetLaserShipAirPosition;
    const bool cameUp = step > 0 && airPosition >= TargetLaserShipAirPosition;
    const bool cameBack = jumping ? cameDown : cameUp;
    // A move turned round halfway ends at its first crossing, from either side.
    if (cameBack || (zeroOut && (cameDown || cameUp))) ReturnLaserShipToFlying();
    // Keeps the highest point of a jump or the lowest of a dive. The kind was read at the top, as
    // the return above may have changed the state.
    lastJumpHeight = jumping ? std::max(lastJumpHeight, airPosition) : std::min(lastJumpHeight, airPosition);
}

void AbstractCharacterPathKinematics::ReturnLaserShipToFlying() {
    ResetGravityAndInitialSpeed();
    currentLanePosition.y = 0;
    // Removes what the last step overshot.
    airPosition = TargetLaserShipAirPosition;
    currentLaserShipState = LaserShipState::Flying;
    zeroOut = false;
}

// The board on a flooded track.

void AbstractCharacterPathKinematics::EnableSupersonicBoardFloodedState(bool enable) {
    isLevelFlooded = enable;
    raisedGroundHeight = enable ? 1 : 0;
    currentLanePosition.y = raisedGroundHeight;
    // Switching off lowers the ground but leaves airPosition and the camera as they are.
    if (!enable) return;
    airPosition = raisedGroundHeight;
    cameraFollowPlayer->ResetHeight(raisedGroundHeight);
}

}
