/*
 * Runs the supersonic board's stage, where track events and the rider's clips drive the board, the
 * hero's path and the camera together. Flood, ramps and grinds arrive through RunnerEvents, while
 * loops, hovering and the blow to the boss arrive as events of the rider's clips. The blow only
 * sets a flag, and the next OnUpdate turns it into Reset, which leads to OnDismount. State that a
 * ride may leave behind, such as the flood, is cleared both on mounting and on dismounting.
 */
#include "run/setpieces/gadgets/stages/SupersonicBoardGadgetController.h"

#include "animation/GameTime.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"
#include "run/setpieces/gadgets/vehicles/SupersonicBoardController.h"

namespace Brenvik::Velmora {

using namespace Engine;

GadgetController& SupersonicBoardGadgetController::GetController() const { return *supersonicBoardController; }

std::array<GadgetAnimationController*, 2> SupersonicBoardGadgetController::AnimationControllers() const {
    return {&*characterAnimationController, &*gadgetAnimationController};
}

// Throws std::bad_cast if the rider's events aren't the board's own, as the cast is to a
// reference.
SupersonicBoardAnimationEvents& SupersonicBoardGadgetController::BoardEvents() const {
    return dynamic_cast<SupersonicBoardAnimationEvents&>(RiderEvents());
}

// Rider and board get the same action together, and neither gets it while the board isn't ridden.
void SupersonicBoardGadgetController::SetSupersonicBoardAction(SupersonicBoardAction action) {
    if (!IsRidden()) return;
    characterAnimationController->SetSupersonicBoardAction(action);
    gadgetAnimationController->SetSupersonicBoardAction(action);
}

// The steps of the stage

void SupersonicBoardGadgetController::PrepareGadget(CharacterInstance& character) {
    BaseGadgetController::PrepareGadget(character);
    characterPathKinematics->currentRunnerState = Runner::RunnerState::SupersonicBoarding;
    // Each ride starts dry, whatever the last one left. The flood comes later, with the world
    // state.
    characterPathKinematics->EnableSupersonicBoardFloodedState(false);
}

void SupersonicBoardGadgetController::OnWhiteScreenToGadgetStage() {
    SetSupersonicBoardAction(SupersonicBoardAction::ChaseIntro);
    Camera().EnableSuperspeedTunnel(true, true, false);
    supersonicBoardController->Speedup(true, true, false);
    // A ride cut short inside a loop never reaches OnEndLoopingTunnel, so the flags are cleared
    // before the new chase.
    characterPathKinematics->isInsideLoopingTunnel = false;
    characterPathKinematics->isInLoopingAnimation = false;
}

void SupersonicBoardGadgetController::OnUpdate(float deltaTime) {
    BaseGadgetController::OnUpdate(deltaTime);
    // The flag is cleared as it is read, so one contact leads to one Reset. It comes after the
    // base update, which therefore still runs with the hero on the board.
    if (std::exchange(hasHitBoss, false)) Reset();
}

void SupersonicBoardGadgetController::OnChaseStart() {
    SetSupersonicBoardAction(SupersonicBoardAction::FinalChaseStart);
    SetAnimationInFinalChase(true);
}

void SupersonicBoardGadgetController::OnFinalChaseStart() {
    characterPathKinematics->AnimateCharacterToMiddleLane();
    // OnHoverForwardEnd may not have come yet, so the water trail is ended here too.
    supersonicBoardController->EnableHoverWaterTrail(false, false);
}

void SupersonicBoardGadgetController::OnCatchUpToBoss() {
    EnableSuperSpeed(false);
    SetAnimationInFinalChase(false);
    // The ride isn't over yet: the clips still have to send the slow moment and the contact, and
    // the contact ends it.
    TrySetFightAction(FightAction::BossHit);
    Camera().EnhanceSuperspeedTunnel(false);
}

void SupersonicBoardGadgetController::OnDismount() {
    supersonicBoardController->ResetEffects();
    characterPathKinematics->EnableSupersonicBoardFloodedState(false);
    // Pairs with the input turned off by a change of world state, so the hero can be steered again
    // once off the board.
    runnerController->OnEnableInput();
}

void SupersonicBoardGadgetController::EndRun() {
    // The ride ends first, and the outro is then announced even if the board wasn't ridden, since
    // only Reset checks for that.
    BaseGadgetController::EndRun();
    // Pooled props would stay flooded otherwise.
    RunnerEvents::onSupersonicBoardWorldStateChange(SupersonicBoardWorldState::Outro);
}

// What happens on the track

void SupersonicBoardGadgetController::SubscribeToRunnerEvents(bool enable) {
    using This = SupersonicBoardGadgetController;
    // These events are static and shared, so the handlers added with true have to be removed with
    // false when the ride is over.
    RunnerEvents::onSupersonicBoardWorldStateChange.AddOrRemove(enable, this, &This::OnSupersonicBoardWorldStateChange);
    RunnerEvents::onSpeedRampEnter.AddOrRemove(enable, this, &This::OnSpeedRampEnter);
    RunnerEvents::onGrindStart.AddOrRemove(enable, this, &This::OnGrindStart);
    RunnerEvents::onGrindEnd.AddOrRemove(enable, this, &This::OnGrindEnd);
}

void SupersonicBoardGadgetController::OnSupersonicBoardWorldStateChange(SupersonicBoardWorldState state) {
    // FloodIntro and Outro both stop here with input turned off. Only Flooded goes on to change
    // the hero's path and the animation.
    if (state != SupersonicBoardWorldState::Flooded) return runnerController->OnDisableInput();
    characterPathKinematics->EnableSupersonicBoardFloodedState(true);
    SetSupersonicBoardAction(SupersonicBoardAction::AfterFlood);
}

void SupersonicBoardGadgetController::OnSpeedRampEnter() {
    SetSupersonicBoardAction(SupersonicBoardAction::SpeedRampStart);
    supersonicBoardController->Speedup(true, true, false);
}

void SupersonicBoardGadgetController::OnGrindStart() {
    // Both state machines learn the lane before the grind starts, so the action finds it already
    // set.
    characterAnimationController->SetCurrentLaneForGrindAnimation(characterPathKinematics->currentLane);
    gadgetAnimationController->SetCurrentLaneForGrindAnimation(characterPathKinematics->currentLane);
    SetSupersonicBoardAction(SupersonicBoardAction::GrindStart);
    // A grind borrows the slide effect, but with fixed values: neither the flood nor the lane
    // changes it, unlike in OnDuckStart.
    supersonicBoardController->SlideStart(false, 0);
}

void SupersonicBoardGadgetController::OnGrindEnd() {
    SetSupersonicBoardAction(SupersonicBoardAction::GrindEnd);
    supersonicBoardController->SlideEnd();
    OnDisableAnimatedCamera();
}

// The rider's clips

void SupersonicBoardGadgetController::SubscribeToCharacterEvents(bool enable) {
    using This = SupersonicBoardGadgetController;
    BaseGadgetController::SubscribeToCharacterEvents(enable);
    SupersonicBoardAnimationEvents& events = BoardEvents();
    // Goes straight to the hero's path, not through this class. The path must be set before
    // subscribing and stay the same object until the handler is removed.
    events.onSnapToCamera.AddOrRemove(enable, characterPathKinematics.Get(), &CharacterPathKinematics::OnSnapToCamera);
    events.onGrindFailed.AddOrRemove(enable, this, &This::OnGrindFailed);
    events.onStartLoopingTunnel.AddOrRemove(enable, this, &This::OnStartLoopingTunnel);
    events.onEndLoopingTunnel.AddOrRemove(enable, this, &This::OnEndLoopingTunnel);
    events.onHoverForwardStart.AddOrRemove(enable, this, &This::OnHoverForwardStart);
    events.onHoverForwardEnd.AddOrRemove(enable, this, &This::OnHoverForwardEnd);
    events.onBossFightWowMoment.AddOrRemove(enable, this, &This::OnBossFightWowMoment);
    events.onBossBoardContact.AddOrRemove(enable, this, &This::OnBossBoardContact);
}

void SupersonicBoardGadgetController::OnDuckStart() {
    BaseGadgetController::OnDuckStart();
    const CharacterPathKinematics& hero = *characterPathKinematics;
    // The clip events get the flood and the lane as they are when the duck starts, and the slide
    // effect gets the same values. In lane 1 of a flooded level both flags are true and the effect
    // starts with (true, 1); in lane 2 isMiddleLane is false.
    BoardEvents().isFlooded = hero.isLevelFlooded;
    BoardEvents().isMiddleLane = hero.currentLane == 1;
    supersonicBoardController->SlideStart(hero.isLevelFlooded, hero.currentLane);
}

void SupersonicBoardGadgetController::OnDuckEnd() {
    BaseGadgetController::OnDuckEnd();
    supersonicBoardController->SlideEnd();
}

void SupersonicBoardGadgetController::OnGrindFailed() {
    // Moves are freed here because a failed grind may have left them limited.
    characterPathKinematics->ClearAllowedInputFilter();
    OnDisableAnimatedCamera();
}

void SupersonicBoardGadgetController::OnStartLoopingTunnel() {
    // No move is allowed during the loop, and OnEndLoopingTunnel has to lift this again, or the
    // hero would stay locked.
    characterPathKinematics->SetAllowedInputFilter(MoveActions::None);
    characterPathKinematics->isInLoopingAnimation = true;
}

void SupersonicBoardGadgetController::OnEndLoopingTunnel() {
    characterPathKinematics->ClearAllowedInputFilter();
    characterPathKinematics->isInLoopingAnimation = false;
}

void SupersonicBoardGadgetController::OnHoverForwardStart() {
    // Hovering leaves a trail only on water. The end needs no such test, as it just turns the
    // trail off.
    if (characterPathKinematics->isLevelFlooded) supersonicBoardController->EnableHoverWaterTrail(true, false);
}

void SupersonicBoardGadgetController::OnHoverForwardEnd() {
    supersonicBoardController->EnableHoverWaterTrail(false, false);
}

void SupersonicBoardGadgetController::OnBossFightWowMoment() { GameTime::StartSlowMotion(0.5f, 0.1f, 0); }

void SupersonicBoardGadgetController::Register() {
    using This = SupersonicBoardGadgetController;
    Class<This, BaseGadgetController>("SupersonicBoardGadgetController")
        .Field("characterAnimationController", &This::characterAnimationController)
        .Field("gadgetAnimationController", &This::gadgetAnimationController)
        .Field("supersonicBoardController", &This::supersonicBoardController);
}

}
