/*
 * Runs the kite, the snowball, the laser ship and the flooded track, each of which takes over the
 * runner's height, speed, camera or looks for a while. A start method clears the current jump and
 * sets the runner state, an update method advances progress or timers, and a stop or end method
 * gives control back. For the kite and the snowball the stop comes in two stages: the ride ends
 * first, and a later call finishes its animation. The rides share airPosition, currentRunnerState
 * and the speed increase, so the order of resets and assignments matters.
 */
#include "movement/kinematics/AbstractCharacterPathKinematics.h"

#include "characters/VqCharacterController.h"
#include "characters/addons/KiteController.h"
#include "characters/addons/SnowballController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Maths.h"
#include "events/missions/SpecialEventsManager.h"
#include "movement/animation/CharacterAnimationEvents.h"
#include "run/PickUpsController.h"
#include "run/RunnerController.h"
#include "run/RunnerStateData.h"
#include "run/camera/CameraFollowPlayer.h"

namespace Brenvik::Velmora {

using namespace Engine;

// ResetSliding and ResetKiting leave the speed increase in place. The snowball and charge resets
// that follow end it for them.
void AbstractCharacterPathKinematics::ResetRides() {
    currentRunnerState = Runner::RunnerState::Running;
    ResetSliding();
    ResetKiting();
    ResetSnowball();
    ResetCheckpointCharge();
}

// The kite.

void AbstractCharacterPathKinematics::StartKiting(float extraSpeed, float delay) {
    constexpr float rise = 10;
    // The height is kept across ResetJump and put back below, so the flight starts from where the
    // character is. From a height of 1 the kite climbs to 11.
    const float height = airPosition;
    ResetJump(true);
    wasJumpTriggeredThisFrame = true; // or a landing in this update would end the flight
    airPosition = height;
    startingKiteAirPosition = height;
    previousKiteAirPosition = height;
    targetKiteAirPosition = height + rise;
    kiteHeightOffsetProgress = 0;
    kiteState = KitingState::Ascending;
    // Two flags cover one flight: isKiting ends in StopKiting, while animateKiting lasts until
    // OnKitingEnd.
    animateKiting = true;
    isKiting = true;
    currentRunnerState = Runner::RunnerState::Kiting;
    IncreaseSpeed(extraSpeed, delay, true);

    ShowKite(true);
    ShowIntroTrail(false);
    mainCharacterAnimationController->SetKiting(true);
    mainCharacterAnimationController->SetAnimationInKiting(true);
    cameraFollowPlayer->SetAnimatedCameraMode(20, 22, true, NoIntroBlend, false, false);
    cameraFollowPlayer->EnableWindEffect(true);
}

void AbstractCharacterPathKinematics::UpdateKiteHeight(float deltaTime) {
    // Progress follows the distance run, not time alone, so a faster runner climbs sooner. With a
    // speed of 10 and a change speed of 0.05, progress gains 0.5 a second and the climb takes two
    // seconds.
    kiteHeightOffsetProgress += currentSpeed * deltaTime * kiteHeightChangeSpeed;
    // The last step can pass 1, so progress is clamped before the curve is read.
    const float eased = kiteAscendingCurve->Evaluate(Clamp01(kiteHeightOffsetProgress));
    airPosition = Lerp(previousKiteAirPosition, targetKiteAirPosition, eased);
    if (kiteHeightOffsetProgress < 1) return;
    kiteHeightOffsetProgress = 0;
    previousKiteAirPosition = airPosition;
    // The end of the ascent leads to level flight. The end of any other stage leaves no kite
    // state.
    kiteState = kiteState == KitingState::Ascending ? KitingState::Kiting : KitingState::None;
}

void AbstractCharacterPathKinematics::StopKiting() {
    // From here on ground gravity brings the character down.
    isKiting = false;
    // The target goes back to the height at which the flight began, with progress restarted for
    // the way down.
    targetKiteAirPosition = startingKiteAirPosition;
    kiteHeightOffsetProgress = 0;
    kiteState = KitingState::Descending;
    mainCharacterAnimationController->SetKiting(false);
    ResetIncreasedSpeed();
    cameraFollowPlayer->EnableWindEffect(false);
}

void AbstractCharacterPathKinematics::OnKiteReleased() { ShowKite(false); }

void AbstractCharacterPathKinematics::OnKitingEnd() {
    // Both the clip's event and OnSaveMe call this. Whichever comes first clears the flag, so the
    // goal is reported once per flight.
    if (!std::exchange(animateKiting, false)) return;
    currentRunnerState = Runner::RunnerState::Running;
    mainCharacterAnimationController->SetAnimationInKiting(false);
    ShowIntroTrail(true);
    ReportGoal(GoalType::FlyUsingKite, 1);
}

// Abandons a flight without reporting the goal. With animateKiting cleared, a clip event that
// comes late finds nothing to finish.
void AbstractCharacterPathKinematics::ResetKiting() {
    constexpr int windSoundSlot = 2;
    animateKiting = false;
    isKiting = false;
    kiteState = KitingState::None;
    mainCharacterAnimationController->SetAnimationInKiting(false);
    cameraFollowPlayer->EnableWindEffect(false);
    ShowKite(false);
    if (auto* events = AnimationEventsIfBound()) events->StopLoopAudioEvent(windSoundSlot);
}

void AbstractCharacterPathKinematics::ShowKite(bool show) {
    if (characterController->kiteController) characterController->kiteController->EnableKite(show);
}

void AbstractCharacterPathKinematics::ShowIntroTrail(bool show) {
    if (characterController->superpowerController)
        characterController->superpowerController->EnableTrail(show, TrailTypes::Intro);
}

// The snowball.

void AbstractCharacterPathKinematics::StartSnowball(float duration) {
    // A second pickup inside the ball is ignored and does not lengthen the ride.
    if (inSnowball) return;
    ResetJump(true);
    characterController->snowballController->StartSnowball(duration, *runnerController);
    characterController->EnableRenderers(false);
    // Must be false at the start, or UpdateSnowball would never explode this ball when its time
    // runs out.
    snowballExploding = false;
    inSnowball = true;
    snowballDuration = duration;
    currentRunnerState = Runner::RunnerState::Snowballing;

    ReportGoal(GoalType::PickupSnowball, 1);
    pickUpsController->PauseBoosts(true, false);
    mainCharacterAnimationController->SetAnimationInSnowball(true);
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::StartSnowball);
    cameraFollowPlayer->SetAnimatedCameraMode(duration, duration + 2, NoIntroBlend);
    runnerController->runnerStateData->AddRunInfoSnowballEvent();
}

void AbstractCharacterPathKinematics::UpdateSnowball(float deltaTime) {
    // The explosion comes in the update after the time runs out. With 0.05 left and steps of 0.02,
    // three updates bring it to -0.01 and the fourth explodes the ball.
    if (snowballDuration > 0) {
        characterController->snowballController->OnUpdate(deltaTime, snowballDuration);
        snowballDuration -= deltaTime;
    } else if (!snowballExploding) {
        ExplodeSnowball();
    }
    if (!increasedSpeed) return;
    snowballSpeedupTimer -= deltaTime;
    if (snowballSpeedupTimer <= 0) ResetIncreasedSpeed();
}

void AbstractCharacterPathKinematics::SnowballSpeedup() {
    // Each new speedup restarts the timer, but the speed is raised just once, so speedups lengthen
    // and don't add up.
    snowballSpeedupTimer = SnowballSpeedupTimeAmount;
    if (increasedSpeed) return;
    IncreaseSpeed(SnowballSpeedIncreaseAmount, 0, true);
    cameraFollowPlayer->EnableSuperspeedTunnel(true, false);
}

void AbstractCharacterPathKinematics::ExplodeSnowball() {
    // Keeps UpdateSnowball and BreakSnowball from exploding the ball again, and tells
    // ResetSnowball that the character is already visible. inSnowball stays true until the end
    // clip is done.
    snowballExploding = true;
    characterController->EnableRenderers(true);
    mainCharacterAnimationController->SetAnimationInSnowball(false);
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::EndSnowball);
    characterController->snowballController->SnowballExplode();
    ResetIncreasedSpeed();
    runnerController->SuperpowerBlast();
}

// Ends the ball early. If it is already exploding, the blast is not repeated.
void AbstractCharacterPathKinematics::BreakSnowball() {
    if (!inSnowball) return;
    if (!snowballExploding) ExplodeSnowball();
    if (auto* events = AnimationEventsIfBound()) events->EndSnowball();
}

void AbstractCharacterPathKinematics::OnSnowballEnd() {
    // An event that arrives after a reset must not put the runner back to Running in the middle of
    // another ride.
    if (!inSnowball) return;
    DisableAnimatedCamera();
    ResetSnowball();
    currentRunnerState = Runner::RunnerState::Running;
}

// Also runs from ResetRides when there was no ball, so the controller may be null here. The boosts
// paused by StartSnowball resume in either case.
void AbstractCharacterPathKinematics::ResetSnowball() {
    if (inSnowball && !snowballExploding) { // the run ended inside the ball
        characterController->EnableRenderers(true);
        mainCharacterAnimationController->SetAnimationInSnowball(false);
    }
    snowballExploding = false;
    inSnowball = false;
    if (characterController->snowballController) characterController->snowballController->EndSnowball();
    pickUpsController->PauseBoosts(false, true);
    ResetIncreasedSpeed();
}

void AbstractCharacterPathKinematics::DisableAnimatedCamera() {
    // After a crash or during the descent from a rooftop the camera is left as it is.
    // transitionDownTime is negative when no descent is running.
    if (!crashed && transitionDownTime < 0) cameraFollowPlayer->SetNormalCameraAfterBlend(0.2f);
}

// The laser ship.

void AbstractCharacterPathKinematics::StartLaserShip() {
    // Works as a switch: a call while the ship is flying ends the ride.
    if (isLaserShiping) {
        StopLaserShip();
        return;
    }
    currentRunnerState = Runner::RunnerState::LaserShiping; // first, so that the reset takes the ship's jump
    ResetJump(true);
    isLaserShiping = true;
    currentLaserShipState = LaserShipState::Ascending;
    airPosition = TargetLaserShipAirPosition;
    laserShipHeightOffsetProgress = 0;
    cameraFollowPlayer->SetAnimatedCameraMode(2, 2.5f, true, NoIntroBlend, false, false);
    characterController->EnableRenderers(false);
}

void AbstractCharacterPathKinematics::StopLaserShip() {
    currentRunnerState = Runner::RunnerState::Running;
    isLaserShiping = false;
    // UpdateLaserShip does nothing in this state, so the height is left to other code.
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
    // Turning a dive into a jump starts below the flying height. zeroOut makes the ship level off
    // when it gets back there instead of rising into a full jump.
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
    gravity = -gravity; // a dive is a jump mirrored downwards
    StartLaserShipJump(LaserShipState::Diving);
}

void AbstractCharacterPathKinematics::StartLaserShipJump(LaserShipState kind) {
    currentLaserShipState = kind;
    jumpSpeed = initialJumpSpeed;
    lastJumpHeight = airPosition;
    // A tiny first step moves the ship off its flying height in the same frame as the input.
    UpdateLaserShipJump(0.001f);
}

void AbstractCharacterPathKinematics::UpdateLaserShipJump(float deltaTime) {
    const bool jumping = currentLaserShipState == LaserShipState::Jumping;
    const float sign = jumping ? 1 : -1;
    // A dive uses the opposite sign here on top of the gravity that LaserShipDownAction flipped,
    // so jumpSpeed still shrinks while the ship first sinks and then returns.
    jumpSpeed += sign * gravity * deltaTime;
    const float step = sign * (jumpSpeed + gravity * deltaTime * 0.5f) * deltaTime;
    airPosition += step;

    const bool cameDown = step < 0 && airPosition <= TargetLaserShipAirPosition;
    const bool cameUp = step > 0 && airPosition >= TargetLaserShipAirPosition;
    // A plain jump ends on the way down and a plain dive on the way up. With zeroOut, crossing the
    // flying height in either direction ends it.
    const bool cameBack = jumping ? cameDown : cameUp;
    if (cameBack || (zeroOut && (cameDown || cameUp))) ReturnLaserShipToFlying();
    // Holds the highest point of a jump or the lowest of a dive. The kind was read before the
    // state could change to Flying.
    lastJumpHeight = jumping ? std::max(lastJumpHeight, airPosition) : std::min(lastJumpHeight, airPosition);
}

void AbstractCharacterPathKinematics::ReturnLaserShipToFlying() {
    // Undoes the flipped gravity of a dive, or the next jump would start with it.
    ResetGravityAndInitialSpeed();
    currentLanePosition.y = 0;
    airPosition = TargetLaserShipAirPosition;
    currentLaserShipState = LaserShipState::Flying;
    zeroOut = false;
}

// The board on a flooded track.

void AbstractCharacterPathKinematics::EnableSupersonicBoardFloodedState(bool enable) {
    isLevelFlooded = enable;
    raisedGroundHeight = enable ? 1 : 0;
    currentLanePosition.y = raisedGroundHeight;
    // Leaving the flooded state lowers the ground but does not move airPosition or the camera.
    if (!enable) return;
    airPosition = raisedGroundHeight;
    cameraFollowPlayer->ResetHeight(raisedGroundHeight);
}

}
