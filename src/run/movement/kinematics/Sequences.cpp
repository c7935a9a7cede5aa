/*
 * Runs the set pieces that take over from plain running: rooftop climbs and descents, the landing
 * after a QTE, save-me and the end of a special event. AddRooftopTransition notes where the
 * character starts and must end, UpdateClimb or UpdateDescent then adds to the position what the
 * clip does not cover, and EndRooftopTransition makes body and position agree again. Save-me
 * resets the run first and then starts a revival or a kite. A special event that ends during a
 * revival is kept in a flag until EndSpecialEventIfDue is called.
 */
#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/maths/Maths.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/input/RunnerInputController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The character, and the events of its clips.

void CharacterPathKinematics::ListenToAnimation(bool listen) {
    using This = CharacterPathKinematics;
    // Null while no events are bound; there is then nothing to add to or remove from.
    CharacterAnimationEvents* events = AnimationEventsIfBound();
    if (!events) return;
    // One list serves for adding and removing, so a handler added here is also taken off again.
    events->onCrashEnd.AddOrRemove(listen, this, &This::OnCrashEnd);
    events->onFallEnd.AddOrRemove(listen, this, &This::OnFallEnd);
    events->onDuckStart.AddOrRemove(listen, this, &This::OnDuckStart);
    events->onDuckEnd.AddOrRemove(listen, this, &This::OnDuckEnd);
    events->onDisableShockwave.AddOrRemove(listen, this, &This::OnDisableShockwave);
    events->onMidAirLongJump.AddOrRemove(listen, this, &This::OnLongJumpMidAir);
    events->onEndCraneJump.AddOrRemove(listen, this, &This::OnEndCraneJump);
    events->onSnapToCamera.AddOrRemove(listen, this, &This::OnSnapToCamera);
}

void CharacterPathKinematics::SetCharacter(CharacterInstance* characterInstance) {
    // Comes before the base call, while the old character is still set; listening starts after it,
    // on the new one.
    CleanDelegates();
    AbstractCharacterPathKinematics::SetCharacter(characterInstance);
    ListenToAnimation(true);
    runnerController->interludes->SetCharacter(characterInstance);
}

void CharacterPathKinematics::SetFightAction(Animation::FightAction fightAction) {
    // An action asked for while ducking, in the air or in the snowball is dropped, not kept for
    // later.
    if (!isDucking && !IsInTheAir() && !runnerController->interludes->snowball.IsOn())
        mainCharacterAnimationController->SetFightAction(fightAction);
}

void CharacterPathKinematics::StartLandingAfterQTE(float clipLength, float blendDuration) {
    // The blend back fills the end of the clip: with a clip of 2 and a blend of 0.5 it runs from
    // 1.5 to 2. The blend must not be longer than the clip, or its start turns negative.
    cameraFollowPlayer->SetAnimatedCameraMode(
        {.startBlend = clipLength - blendDuration, .animationEnd = clipLength, .returnToNormal = true});
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::LandingAfterQTE);
}

// Onto a rooftop and down again. The clips carry the body most of the way; the position makes up the rest.

void CharacterPathKinematics::AddRooftopTransition(bool intro, Vector3 endPosition) {
    // Both updates work from this fixed start, not from the position they change.
    transitionStartPosition = worldSpacePosition;
    transitionEndPosition = endPosition;
    if (animateJump || animateSuperJump || animateCraneJump || isSwinging) ResetJump(true);
    if (intro) {
        // A change of lane that went on would carry the character off the middle again.
        currentLane = 1;
        SetLaneOffset(1);
        // Zero starts the count; EndRooftopTransition puts both timers back to -1.
        transitionUpTime = 0;
        cameraFollowPlayer->cameraOverridenY = endPosition.y;
    } else {
        transitionDownTime = 0;
    }
    currentLanePosition = {worldSpacePosition.x, 0, worldSpacePosition.z};
    mainCharacterAnimationController->SetAnimationAction(intro ? Animation::Action::RooftopIn
                                                               : Animation::Action::RooftopOut);
    mainCharacterAnimationController->OnUpdate(0.001f); // so that the clip starts in this frame
}

void CharacterPathKinematics::UpdateClimb(float deltaTime) {
    // The clip lifts the body by this much, so the position has to rise by the remainder alone:
    // 1.5625 for a roof at 10.
    constexpr float riseOfClip = 8.4375f;
    constexpr float timeToMiddle = 0.3f; // longer than a change of lane, since the clip's camera goes along at once
    transitionUpTime += deltaTime;
    const float way = Clamp01(transitionUpTime / timeToMiddle);
    // Eases from 1 to 0 with a soft start and end. After 0.15 it is 0.5, so a character who began
    // at x 1.25 is at 0.625.
    const float left = 1 - way * way * (3 - 2 * way);
    worldSpacePosition.x = transitionStartPosition.x * left;
    worldSpacePosition.y = transitionStartPosition.y * left; // he may come from a jump
    if (transitionUpTime < 1.3f) return;
    // Starts from 0, which the easing above reached long before. For a roof at 10 it gives 0.78125
    // at 1.375 and 1.5625 at 1.45.
    worldSpacePosition.y = Lerp(0.0f, transitionEndPosition.y - riseOfClip, (transitionUpTime - 1.3f) / 0.15f);
}

void CharacterPathKinematics::UpdateDescent(float deltaTime) {
    constexpr float dropOfClip = 8.14f;
    transitionDownTime += deltaTime;
    if (transitionDownTime < 1) return;
    float& cameraY = cameraFollowPlayer->cameraOverridenY;
    // Setting the height to 0 also closes the first half of this test for later updates.
    if (cameraY > 0 || cameraY == CameraFollowPlayer::NoOverridenY) {
        cameraY = 0;
        cameraFollowPlayer->EnableFOVOverride(false, 0, false, 0);
    }
    // Ends at the clip's own drop, not at 0, because the clip carries the body down the rest. From
    // a roof at 10 it passes 9.07 at 1.1 and reaches 8.14 at 1.2.
    worldSpacePosition.y = Lerp(transitionStartPosition.y, dropOfClip, (transitionDownTime - 1) * 5);
}

void CharacterPathKinematics::EndRooftopTransition(bool onRoof) {
    if (onRoof) {
        // The clip has moved the body away from the position, so the position catches up with it.
        // This has to come before transitionEndPosition is cleared below.
        const Vector3 body = BodyPosition();
        worldSpacePosition = {body.x, transitionEndPosition.y, body.z};
    } else {
        // The clip no longer lowers the body, so the position itself goes to the street.
        worldSpacePosition.y = 0;
    }
    transitionUpTime = -1;
    transitionDownTime = -1;
    transitionEndPosition = Zero;
    currentLanePosition.z = worldSpacePosition.z;
    // Keeps the correction from looking like movement between two updates.
    previousWorldSpacePosition = worldSpacePosition;

    // The search for the ground works on a copy, so worldSpacePosition stays as set. Off the roof
    // the height becomes 0.
    Vector3 roof = worldSpacePosition;
    if (onRoof) collisionController->FindGroundPosition(roof, runnerController->placeables->nearObstacles);
    rooftopHeight = roof.y;
}

// Save-me.

void CharacterPathKinematics::OnSaveMe(Vector3 position, CrashMode crashMode) {
    runnerController->interludes->MakeWayFor(runnerController->interludes->revival);
    Reset(position, false, true);
    characterController->TryEnableShadow(true);
    // Repeated after the reset, so that ground, character and camera are back at the raised
    // height.
    if (isLevelFlooded) EnableSupersonicBoardFloodedState(true);
    runnerController->interludes->revival.Begin(crashMode == CrashMode::Large);
}

void CharacterPathKinematics::OnSaveMeWithKite(Vector3 position) {
    Reset(position, false, true);
    runnerController->runnerInputController->EnableInput(true);
    // One above the last known roof, or 1 when the last transition led down to the street.
    airPosition = rooftopHeight + 1;
    StartKiting(2, 0.5f);
}

void CharacterPathKinematics::EndSpecialEventIfDue() {
    // The flag is cleared before the call, so one trigger gives one ending.
    if (std::exchange(isSpecialGameOverTriggered, false)) OnSpecialEventEnd();
}

// The end of a special event's run.

void CharacterPathKinematics::TriggerEndOfSpecialEvent() {
    // The ending would cut into the revival, so it waits in the flag.
    if (runnerController->interludes->revival.IsOn())
        isSpecialGameOverTriggered = true;
    else
        OnSpecialEventEnd();
}

void CharacterPathKinematics::OnSpecialEventEnd() {
    godMode = true;
    specialEventEnded = true;
    cameraFollowPlayer->SetAnimatedCameraMode(
        {.startBlend = 5, .animationEnd = 6, .introBlendDuration = 0.5f, .returnToNormal = true, .clamped = false});
    cameraFollowPlayer->GlideFromHere(0.4f); // he may just have come down from a kite
    runnerController->FireUntilTaken(GameAction::SpecialEventGameOver);
    mainCharacterAnimationController->SetIsSpecialEventEnding(true);
}

}
