/*
 * Ties the events of the character's animation clips to the kinematics and runs the longer
 * sequences built on them: rooftop transitions, the superpower, the save-me and the end of a
 * special event. A sequence usually starts by playing a clip and setting a flag or a clock, and
 * the clip's event later calls the method that finishes it. The clocks are negative while their
 * sequence is not running. SetCharacter moves the event handlers from one character to the next.
 */
#include "movement/kinematics/CharacterPathKinematics.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/maths/Maths.h"
#include "movement/animation/CharacterAnimationEvents.h"
#include "movement/collision/CollisionController.h"
#include "movement/input/RunnerInputController.h"
#include "run/RunnerController.h"
#include "run/camera/CameraFollowPlayer.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The character, and the events of its clips.

template <class Visit> void CharacterPathKinematics::ForEachAnimationHandler(Visit visit) {
    using This = CharacterPathKinematics;
    // Adding and removing both go through this one list, so a handler added here is also removed.
    // With no events bound, nothing is visited.
    CharacterAnimationEvents* events = AnimationEventsIfBound();
    if (!events) return;
    visit(events->onCrashEnd, &This::OnCrashEnd);
    visit(events->onFallEnd, &This::OnFallEnd);
    visit(events->onDuckStart, &This::OnDuckStart);
    visit(events->onDuckEnd, &This::OnDuckEnd);
    visit(events->onDisableShockwave, &This::OnDisableShockwave);
    visit(events->onMidAirLongJump, &This::OnLongJumpMidAir);
    visit(events->onEndCraneJump, &This::OnEndCraneJump);
    visit(events->onKiteEnd, &This::OnKitingEnd);
    visit(events->onKiteReleased, &This::OnKiteReleased);
    visit(events->onSnowballEnd, &This::OnSnowballEnd);
    visit(events->onSnapToCamera, &This::OnSnapToCamera);
    visit(events->onDisableAnimatedCamera, &This::DisableAnimatedCamera);
    visit(events->onTransitionStart, &This::OnTransitionStart);
    visit(events->onTransitionGroundTouch, &This::OnTransitionGroundTouch);
    visit(events->onTransitionUpEnd, &This::OnTransitionUpEnd);
    visit(events->onTransitionDownEnd, &This::OnTransitionDownEnd);
    visit(events->onSuperpowerIntroEnd, &This::OnSuperpowerIntroEnd);
    visit(events->onSuperPowerTunnel, &This::OnSuperPowerTunnel);
    visit(events->onSuperpowerBurst, &This::OnSuperpowerBurst);
    visit(events->onSuperpowerForwardEnd, &This::OnSuperpowerForwardEnd);
    visit(events->onSuperpowerBlast, &This::OnSuperpowerBlast);
    visit(events->onSuperpowerTeleportIn, &This::OnSuperpowerTeleportIn);
    visit(events->onSuperpowerTeleportOut, &This::OnSuperpowerTeleportOut);
    visit(events->onDonutFloorSmash, &This::OnDonutFloorSmash);
    visit(events->onSuperpowerEnd, &This::OnSuperpowerEnd);
}

void CharacterPathKinematics::SetCharacter(CharacterInstance* characterInstance) {
    // The handlers come off before the base class takes the new character and go on afterwards.
    // Setting the same character again therefore doesn't bind them twice.
    CleanDelegates();
    AbstractCharacterPathKinematics::SetCharacter(characterInstance);
    ForEachAnimationHandler([this](auto& event, auto handler) { event.Add(this, handler); });
}

void CharacterPathKinematics::CleanDelegates() {
    ForEachAnimationHandler([this](auto& event, auto handler) { event.Remove(this, handler); });
    // The checkpoint listener is bound on its own during a charge and isn't in the list above.
    ListenForBrokenCharge(false);
}

void CharacterPathKinematics::SetFightAction(Animation::FightAction fightAction) {
    // A request made while ducking, in the air or in the snowball is dropped, not kept for later.
    if (!isDucking && !IsInTheAir() && !inSnowball) mainCharacterAnimationController->SetFightAction(fightAction);
}

void CharacterPathKinematics::StartLandingAfterQTE(float clipLength, float blendDuration) {
    // The blend fills the end of the clip: for a clip of 2 seconds and a blend of 0.5, the first
    // two times are 1.5 and 2.
    cameraFollowPlayer->SetAnimatedCameraMode(clipLength - blendDuration, clipLength, true, NoIntroBlend, true, true);
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::LandingAfterQTE);
}

// Onto a rooftop and down again. The clips carry the body most of the way; the position makes up the rest.

void CharacterPathKinematics::AddRooftopTransition(bool intro, Vector3 endPosition) {
    transitionEndPosition = endPosition;
    if (animateJump || animateSuperJump) ResetJump(true);
    if (isKiting) StopKiting(); // nothing else ends the flight that a save-me began
    if (intro) {
        // A change of lane that went on would carry the character off the middle again.
        currentLane = 1;
        SetLaneOffset(1);
        worldSpacePosition.x = 0;
        // Zero starts the clock of the climb.
        transitionUpTime = 0;
        cameraFollowPlayer->cameraOverridenY = endPosition.y;
    } else {
        // UpdateDescent blends from this height, so it is taken before the clip moves anything.
        transitionStartPosition = worldSpacePosition;
        transitionDownTime = 0;
    }
    currentLanePosition = {worldSpacePosition.x, 0, worldSpacePosition.z};
    mainCharacterAnimationController->SetAnimationAction(intro ? Animation::Action::RooftopIn
                                                               : Animation::Action::RooftopOut);
    mainCharacterAnimationController->OnUpdate(0.001f); // so that the clip starts in this frame
}

void CharacterPathKinematics::UpdateClimb(float deltaTime) {
    constexpr float riseOfClip = 8.4375f;
    transitionUpTime += deltaTime;
    // The clip alone moves the body for the first 1.3 seconds. The position then adds the part of
    // the height that the clip lacks, within 0.15 seconds: for a roof at 10 that is 1.5625, half
    // of it reached at 1.375 seconds.
    if (transitionUpTime < 1.3f) return;
    worldSpacePosition.y = Lerp(0.0f, transitionEndPosition.y - riseOfClip, (transitionUpTime - 1.3f) / 0.15f);
}

void CharacterPathKinematics::UpdateDescent(float deltaTime) {
    constexpr float dropOfClip = 8.14f;
    transitionDownTime += deltaTime;
    if (transitionDownTime < 1) return;
    float& cameraY = cameraFollowPlayer->cameraOverridenY;
    // Brings the camera down to the street, whether it was still held at a height or not
    // overridden at all.
    if (cameraY > 0 || cameraY == CameraFollowPlayer::NoOverridenY) {
        cameraY = 0;
        ResetOverridenFOV();
    }
    // In the 0.2 seconds after the first second, the height moves to the drop that the clip
    // covers. From a roof at 10 it is 9.07 at 1.1 seconds. OnTransitionDownEnd then sets it to 0.
    worldSpacePosition.y = Lerp(transitionStartPosition.y, dropOfClip, (transitionDownTime - 1) * 5);
}

void CharacterPathKinematics::OnTransitionStart() { mainCharacterAnimationController->SetAnimationInTransition(true); }

void CharacterPathKinematics::OnTransitionGroundTouch() { runnerController->OnRooftopTransitionGroundTouch(); }

void CharacterPathKinematics::OnTransitionUpEnd() {
    // Ignores the event when no climb is running.
    if (transitionUpTime < 0) return;
    // The clip has carried the body away from the logical position, so x and z are taken over from
    // the body. The height is the requested one, exactly.
    const Vector3 body = BodyPosition();
    worldSpacePosition = {body.x, transitionEndPosition.y, body.z};
    transitionUpTime = -1;
    transitionEndPosition = Zero;
    EndTransition(true);

    // The search works on a copy, so rooftopHeight can differ from the character's height without
    // moving the character.
    Vector3 roof = worldSpacePosition;
    collisionController->FindGroundPosition(roof, runnerController->nearObstacles);
    rooftopHeight = roof.y;
}

void CharacterPathKinematics::OnTransitionDownEnd() {
    worldSpacePosition.y = 0;
    transitionDownTime = -1;
    EndTransition(false);
    rooftopHeight = 0;
}

void CharacterPathKinematics::EndTransition(bool intro) {
    cameraFollowPlayer->cameraOverridenY = CameraFollowPlayer::NoOverridenY;
    currentLanePosition.z = worldSpacePosition.z;
    // Both positions are made equal, so the jump at the end of the clip doesn't look like movement
    // in the next update.
    previousWorldSpacePosition = worldSpacePosition;
    runnerController->EndRooftopTransition(intro, worldSpacePosition);
    mainCharacterAnimationController->SetAnimationInTransition(false);
}

// The superpower.

void CharacterPathKinematics::StartSuperPower() {
    inSuperPowerIntro = true;
    superPowerTime = 0;
    ResetWobble();
    mainCharacterAnimationController->SetAnimationInSuperpower(true);
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::Superpower);
    mainCharacterAnimationController->OnUpdate(0.001f); // or another action of this frame could keep the clip away
}

// Clears the whole sequence at once, whichever stage it had reached.
void CharacterPathKinematics::ResetSuperpower() {
    inSuperPowerIntro = false;
    isSuperPowerDoubleSpeed = false;
    superPowerTime = -1;
    mainCharacterAnimationController->SetAnimationInSuperpower(false);
}

void CharacterPathKinematics::OnSuperpowerIntroEnd() {
    // The double speed starts here, not in StartSuperPower, so the intro runs without it.
    isSuperPowerDoubleSpeed = true;
    inSuperPowerIntro = false;
    cameraFollowPlayer->EnableSuperspeedTunnel(true, false);
    runnerController->SuperpowerIntroEnd();
}

void CharacterPathKinematics::OnSuperpowerBurst() {
    runnerController->FireBurst();
    // The search starts one unit above the character.
    MoveToSafePosition(worldSpacePosition + Up);
}

void CharacterPathKinematics::OnSuperpowerForwardEnd() { runnerController->SuperpowerForwardEnd(); }

void CharacterPathKinematics::OnSuperpowerBlast() {
    runnerController->SuperpowerBlast();
    cameraFollowPlayer->EnableSuperspeedTunnel(false, false);
}

void CharacterPathKinematics::OnSuperpowerTeleportIn() { runnerController->SuperpowerTeleportIn(); }

void CharacterPathKinematics::OnSuperpowerTeleportOut() { runnerController->SuperpowerTeleportOut(); }

void CharacterPathKinematics::OnDonutFloorSmash(bool last) { runnerController->TryDonutFloorSmash(last); }

void CharacterPathKinematics::OnSuperpowerEnd() {
    runnerController->EndSuperpower();
    // On the street the character stays where it is. The search for a safe place is made just for
    // rooftops.
    if (rooftopHeight > 0) MoveToSafePosition(worldSpacePosition);
    superPowerTime = -1;
}

void CharacterPathKinematics::MoveToSafePosition(Vector3 from) {
    runnerController->FindSafePosition(from);
    worldSpacePosition = from;
}

// Save-me.

void CharacterPathKinematics::OnSaveMe(Vector3 position, CrashMode crashMode) {
    if (animateKiting) { // the crash came before the clips that end a flight
        // These three calls stand in for the clip events, in their usual order. They come before
        // Reset so that the finished flight still counts towards its goal.
        StopKiting();
        OnKiteReleased();
        OnKitingEnd();
    }
    Reset(position, false, true);
    characterController->TryEnableShadow(true);
    // Repeated after Reset, so that the character stands on the raised ground at a height of 1.
    if (isLevelFlooded) EnableSupersonicBoardFloodedState(true);
    isSaveMeInProgress = true;
    BreakSnowball();
    mainCharacterAnimationController->SetAnimationInSaveMe(true);

    const float toClimb = DistanceToDynamicTrigger(DynamicTrigger::DynamicTriggerTypes::StartTransitionUp);
    // The player may steer during the save-me on the street, and when the next climb is more than
    // a second of running away. At a speed of 12, a trigger at 10 blocks it and one at 15 allows
    // it.
    canMoveInSaveMe = rooftopHeight == 0 && toClimb > currentSpeed;
    if (!canMoveInSaveMe) {
        canMove = false;
        runnerController->runnerInputController->EnableInput(false);
    }
    mainCharacterAnimationController->SetAnimationAction(crashMode == CrashMode::Large ? Animation::Action::SaveMeLarge
                                                                                       : Animation::Action::SaveMe);
}

void CharacterPathKinematics::OnSaveMeWithKite(Vector3 position) {
    Reset(position, false, true);
    runnerController->runnerInputController->EnableInput(true);
    // Set after Reset and before StartKiting, which keeps the current height: on the street the
    // flight goes from 1 to 11.
    airPosition = rooftopHeight + 1;
    StartKiting(2, 0.5f);
}

void CharacterPathKinematics::OnSaveMeEnd() {
    isSaveMeInProgress = false;
    mainCharacterAnimationController->SetAnimationInSaveMe(false);
    // An end of the event that came during the save-me was put off by TriggerEndOfSpecialEvent and
    // is carried out now, once.
    if (std::exchange(isSpecialGameOverTriggered, false)) OnSpecialEventEnd();
    // A character that was held still is reset where it stands. One that could move just runs on.
    if (!canMoveInSaveMe) Reset(worldSpacePosition, false, true);
}

// The end of a special event's run.

void CharacterPathKinematics::TriggerEndOfSpecialEvent() {
    // The ending waits for the save-me to finish, so the two don't compete for the camera and the
    // clips.
    if (isSaveMeInProgress)
        isSpecialGameOverTriggered = true;
    else
        OnSpecialEventEnd();
}

void CharacterPathKinematics::OnSpecialEventEnd() {
    godMode = true;
    specialEventEnded = true;
    cameraFollowPlayer->SetAnimatedCameraMode(5, 6, true, 0.5f, true, false);
    runnerController->FireUntilTaken(GameAction::SpecialEventGameOver);
    mainCharacterAnimationController->SetIsSpecialEventEnding(true);
}

}
