/*
 * Turns what happens to the running hero into animation actions, camera shakes and haptic events.
 * `SetCharacter` binds a hero's animation controller and listens to its state machine; `StartRun`
 * does this before it resets, since the reset and the handlers of crashes, side hits and wobbles
 * go straight to the bound controller. In the other direction the state machine reports its state
 * changes, and lane-change clips get their speed and starting point from there.
 */
#include "run/movement/animation/CharacterAnimationController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/addons/CharacterAddOnsController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/movement/collision/CollideType.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora::Runner::Animations {

using namespace Engine;

namespace {

// Only a `Large` crash names a haptic event of its own; the other modes take the default given
// here.
struct CrashReaction {
    MainCharacterAnimationController::HitAction hitAction;
    bool shakesCamera;
    const char* hapticEvent = "BasicDeath";
};

// Falls, crashes to a side and wall slams leave the camera still. A mode without a case counts as
// a plain `Crash` with a shake.
CrashReaction ReactionTo(CrashMode mode) {
    using HitAction = MainCharacterAnimationController::HitAction;
    switch (mode) {
    case CrashMode::Small:
        return {HitAction::CrashSmall, true};
    case CrashMode::Large:
        return {HitAction::CrashLarge, true, "BurstHitScreen"};
    case CrashMode::Fall:
    case CrashMode::FallWater:
        return {HitAction::FallDown, false};
    case CrashMode::Left:
        return {HitAction::CrashLeft, false};
    case CrashMode::Right:
        return {HitAction::CrashRight, false};
    case CrashMode::WallSlam:
        return {HitAction::WallSlam, false};
    default:
        return {HitAction::Crash, true};
    }
}

bool IsLaneChange(const AnimationStateMachine::State* state) {
    // The mark is a single bit, so a state may carry others beside it: a mask of 12 passes the
    // test, one of 4 doesn't.
    constexpr int LaneChangeMark = 8;
    return state && (state->attributeMask & LaneChangeMark);
}

}

void CharacterAnimationController::SetCharacter(CharacterInstance* instance) {
    characterInstance = instance;
    MainCharacterAnimationController* controller =
        instance ? instance->mainCharacterAnimationController.Get() : nullptr;
    // The same hero may be bound again, for instance at each start of a run; going on would add
    // the handler a second time.
    if (controller == mainCharacterAnimationController.Get()) return;
    const Callback<int, int, int> handler(this, &CharacterAnimationController::OnPostStateChangeEvent);
    // The old machine has to lose the handler, or a former hero's state changes would still end up
    // here. It may be gone by now, hence the tests; a new controller must come with its machine.
    if (mainCharacterAnimationController && mainCharacterAnimationController->animationStateMachine)
        mainCharacterAnimationController->animationStateMachine->callbacks.onPostStateChangeEvent.Remove(handler);
    mainCharacterAnimationController = controller;
    if (controller) controller->animationStateMachine->callbacks.onPostStateChangeEvent.Add(handler);
}

void CharacterAnimationController::StartRun(CharacterInstance* instance, bool withIntro) {
    SetCharacter(instance);
    Reset(withIntro);
}

void CharacterAnimationController::Reset(bool withIntro) {
    mainCharacterAnimationController->animationStateMachine->speed = 1;
    if (withIntro) return;
    // The hero is reset before `Start` is set, so that the reset can't undo the action.
    if (characterInstance) characterInstance->Reset();
    SetAnimationAction(Action::Start);
}

void CharacterAnimationController::ShowLanding() {
    // Advances the hero by one frame step by hand and then samples the target clip. The order
    // matters: sampled first, the pose would be that of the state before the step.
    mainCharacterAnimationController->OnUpdate(Clock::FrameStep());
    mainCharacterAnimationController->animationStateMachine->GetTargetAnimation()->Sample();
}

void CharacterAnimationController::OnUpdate() {
    // Passed on at every update, so no event is needed for leaving or reaching the ground.
    mainCharacterAnimationController->SetAnimationInAir(!characterPathKinematics->isNearGround);
}

void CharacterAnimationController::HideAllProps() {
    if (mainCharacterAnimationController) mainCharacterAnimationController->characterAddonsController->Reset();
}

void CharacterAnimationController::SetAnimationAction(Action action) {
    mainCharacterAnimationController->SetAnimationAction(action);
}

void CharacterAnimationController::Hit(HitAction hitAction) {
    // A hit takes two settings: the general action, then which of the hits it is.
    SetAnimationAction(Action::Hit);
    mainCharacterAnimationController->SetAnimationHitAction(hitAction);
}

void CharacterAnimationController::ShakeCamera(float intensity) {
    characterPathKinematics->cameraFollowPlayer->cameraShakeController->Shake(intensity, 0.5f, 0);
}

void CharacterAnimationController::OnCrash(HapticManager* hapticManager) {
    // The mode is read here and not passed in, so the kinematics must have set it before this
    // call. `Large`, for example, gives the `CrashLarge` hit, a shake of 0.25 and
    // "BurstHitScreen"; without a haptic manager only the last is left out.
    const CrashReaction reaction = ReactionTo(characterPathKinematics->currentCrashMode);
    Hit(reaction.hitAction);
    if (reaction.shakesCamera) ShakeCamera(0.25f);
    if (hapticManager) hapticManager->SendHapticEvent(reaction.hapticEvent);
}

void CharacterAnimationController::OnSideHitLeft(HapticManager* hapticManager) {
    Hit(HitAction::Left);
    if (hapticManager) hapticManager->SendHapticEvent("Dizzy");
}

void CharacterAnimationController::OnSideHitRight(HapticManager* hapticManager) {
    Hit(HitAction::Right);
    if (hapticManager) hapticManager->SendHapticEvent("Dizzy");
}

void CharacterAnimationController::OnWobbleStart(bool shakeCamera) {
    mainCharacterAnimationController->SetAnimationWobble(true);
    if (shakeCamera) ShakeCamera(0.1f);
}

void CharacterAnimationController::OnWobbleEnd() { mainCharacterAnimationController->SetAnimationWobble(false); }

void CharacterAnimationController::OnLaneChange(int laneIndex) {
    mainCharacterAnimationController->SetLaneIndex(laneIndex);
}

void CharacterAnimationController::OnNearMissStart(CollideType collideType) {
    // The sides are swapped on purpose: a hero who dodged to the left has the wall on the right,
    // so that side is hit. Whatever is not a dodge to a side counts as a stumble of the feet.
    if (collideType == CollideType::ClipSideLeft) return Hit(HitAction::Right);
    Hit(collideType == CollideType::ClipSideRight ? HitAction::Left : HitAction::Feet);
}

void CharacterAnimationController::OnPortalStart() {
    SetAnimationAction(Action::Portal);
    HideAllProps();
}

void CharacterAnimationController::OnPostStateChangeEvent(int layerIndex, int, int) {
    // Only layer 0 matters here. The states are read from the layer itself, not from the indices
    // passed in.
    if (layerIndex != 0 || !mainCharacterAnimationController) return;
    AnimationStateMachine::Layer& layer = mainCharacterAnimationController->animationStateMachine->layers[0];
    if (!IsLaneChange(layer.currentState)) return;
    // With the default speeds, a run at 24 is halfway between 12 and 36, so the clip plays at
    // 0.95, halfway between 0.8 and 1.1.
    const float haste = InverseLerp(12, 36, characterPathKinematics->currentSpeed);
    layer.currentState->speed = Lerp(minAnimationChangeLaneSpeed, maxAnimationChangeLaneSpeed, haste);
    // A lane change that breaks off another starts at the mirrored time: if the old clip was at
    // 0.3, the new one begins at 0.7 and has just 0.3 left to play. After a finished clip it
    // begins at 0.
    if (IsLaneChange(layer.previousState)) layer.currentNormalizedTime = 1 - layer.previousNormalizedTime;
}

void CharacterAnimationController::Register() {
    using Self = CharacterAnimationController;
    // The bound hero and controller aren't fields here, because `SetCharacter` sets them during
    // play.
    Class<Self, Component>("CharacterAnimationController")
        .Field("characterPathKinematics", &Self::characterPathKinematics)
        .Field("minAnimationChangeLaneSpeed", &Self::minAnimationChangeLaneSpeed)
        .Field("maxAnimationChangeLaneSpeed", &Self::maxAnimationChangeLaneSpeed);
}

}
