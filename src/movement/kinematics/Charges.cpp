/*
 * Speeds the runner up for rope slides and for charges at checkpoints and snow piles. Starting
 * either one raises the speed, overrides the field of view and turns on the tunnel effect. Both
 * use the same speed increase and the same override, so ending one also ends what the other had
 * set. A checkpoint charge also plays fight clips and listens for the event that its clip was
 * broken, to go back into it.
 */
#include "movement/kinematics/AbstractCharacterPathKinematics.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "events/missions/SpecialEventsManager.h"
#include "movement/animation/CharacterAnimationEvents.h"
#include "run/RunnerController.h"
#include "run/camera/CameraFollowPlayer.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void AbstractCharacterPathKinematics::OverrideFOV(float fov) {
    cameraFollowPlayer->EnableFOVOverride(true, fov, true, 0);
}

void AbstractCharacterPathKinematics::ResetOverridenFOV() { cameraFollowPlayer->EnableFOVOverride(false, 0, false, 0); }

// The rope slide.

void AbstractCharacterPathKinematics::StartSliding(float slidingFOV, float delay, float speedIncreaseAmount) {
    // A repeated start is ignored, so the speed is not raised twice.
    if (std::exchange(isSliding, true)) return;
    OverrideFOV(slidingFOV);
    cameraFollowPlayer->EnableSuperspeedTunnel(true, false);
    IncreaseSpeed(speedIncreaseAmount, delay, true);
    mainCharacterAnimationController->SetAnimationOnRope(true);
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::StartRoping);
    additionalFixedGroundGravity = -0.2f; // keeps the feet on a rope that slopes away
}

void AbstractCharacterPathKinematics::StopSliding() {
    // The goal counts once for each slide, since a second stop finds the flag already cleared.
    if (!std::exchange(isSliding, false)) return;
    ResetOverridenFOV();
    ResetIncreasedSpeed();
    ReportGoal(GoalType::CrossRope, 1);
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::EndRoping);
    mainCharacterAnimationController->SetAnimationOnRope(false);
    additionalFixedGroundGravity = 0;
}

// Drops a slide without reporting the goal or playing the end clip, unlike StopSliding.
void AbstractCharacterPathKinematics::ResetSliding() {
    isSliding = false;
    ResetOverridenFOV();
    cameraFollowPlayer->EnableSuperspeedTunnel(false, false);
    mainCharacterAnimationController->SetAnimationOnRope(false);
}

// Charges at a checkpoint or a snow pile.

void AbstractCharacterPathKinematics::StartCharging(float fov, float extraSpeed) {
    IncreaseSpeed(extraSpeed, 0, true);
    isCharging = true;
    OverrideFOV(fov);
    cameraFollowPlayer->EnableSuperspeedTunnel(true, false);
}

// Also runs from ResetRides through ResetCheckpointCharge, so it must work when no charge is going
// on.
void AbstractCharacterPathKinematics::StopCharging() {
    isCharging = false;
    ResetOverridenFOV();
    ResetIncreasedSpeed();
    cameraFollowPlayer->EnableSuperspeedTunnel(false, false);
    mainCharacterAnimationController->SetFightAction(Animation::FightAction::None);
}

void AbstractCharacterPathKinematics::StartSnowpileCharge(float fov, float extraSpeed) {
    // Inside the snowball a snow pile changes nothing.
    if (!inSnowball) StartCharging(fov, extraSpeed);
}

void AbstractCharacterPathKinematics::StartCheckpointCharge(float fov, float extraSpeed) {
    StartCharging(fov, extraSpeed);
    // During the superpower the charge keeps its speed and camera effects but plays no fight clip,
    // so there is nothing to listen for.
    if (runnerController->inSuperpower) return;
    ListenForBrokenCharge(true);
    mainCharacterAnimationController->SetFightAction(IsCheckpointHitPlaying()
                                                         ? Animation::FightAction::CheckpointChargeLoop
                                                         : Animation::FightAction::CheckpointCharge);
}

// The handler for onCheckpointChargeBroken. It chooses between the same two clips as
// StartCheckpointCharge.
void AbstractCharacterPathKinematics::TryToReenterCharge() {
    mainCharacterAnimationController->SetFightActionWithoutFight(IsCheckpointHitPlaying()
                                                                     ? Animation::FightAction::CheckpointChargeLoop
                                                                     : Animation::FightAction::CheckpointCharge);
}

void AbstractCharacterPathKinematics::TriggerImpactAnimation() {
    // The listener goes first, or a broken charge reported on the change to the impact clip could
    // bring the charge clip back.
    ListenForBrokenCharge(false);
    if (!runnerController->inSuperpower && !IsInTheAir())
        mainCharacterAnimationController->SetFightAction(Animation::FightAction::CheckpointImpact);
}

void AbstractCharacterPathKinematics::ResetCheckpointCharge() {
    StopCharging();
    ListenForBrokenCharge(false);
}

void AbstractCharacterPathKinematics::ListenForBrokenCharge(bool listen) {
    CharacterAnimationEvents* events = AnimationEventsIfBound();
    if (!events) return;
    const Engine::Callback<> handler(this, &AbstractCharacterPathKinematics::TryToReenterCharge);
    // Removing before adding keeps the handler from being bound twice when one charge follows
    // another.
    events->onCheckpointChargeBroken.Remove(handler);
    if (listen) events->onCheckpointChargeBroken.Add(handler);
}

// A character without a checkpointHit counts as not playing one.
bool AbstractCharacterPathKinematics::IsCheckpointHitPlaying() const {
    return characterController->checkpointHit && characterController->checkpointHit->Playing();
}

}
