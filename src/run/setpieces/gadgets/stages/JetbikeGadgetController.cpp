/*
 * Runs the jet bike's stage by turning its steps and the speed ramps on the track into actions for
 * two state machines, the rider's and the bike's, with camera and speed effects beside them. The
 * base class mounts the hero, does the shared update and ends the ride, and the overrides here add
 * the bike's share to each. Actions count only while the bike is ridden, so PrepareGadget has to
 * come before the first step.
 */
#include "run/setpieces/gadgets/stages/JetbikeGadgetController.h"

#include "animation/GameTime.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"
#include "run/setpieces/gadgets/vehicles/JetBikeController.h"

namespace Brenvik::Velmora {

using namespace Engine;

GadgetController& JetbikeGadgetController::GetController() const { return *jetBikeController; }

std::array<GadgetAnimationController*, 2> JetbikeGadgetController::AnimationControllers() const {
    return {&*characterAnimationController, &*gadgetAnimationController};
}

// Both state machines get the action in the same call, which keeps rider and bike in step. An
// action sent while nobody rides is dropped, not kept for later.
void JetbikeGadgetController::SetJetbikeAction(JetbikeAction action) {
    if (!IsRidden()) return;
    characterAnimationController->SetJetbikeAction(action);
    gadgetAnimationController->SetJetbikeAction(action);
}

void JetbikeGadgetController::PrepareGadget(CharacterInstance& character) {
    BaseGadgetController::PrepareGadget(character);
    characterPathKinematics->currentRunnerState = Runner::RunnerState::Jetbiking;
}

void JetbikeGadgetController::OnDismount() { jetBikeController->ResetEffects(); }

void JetbikeGadgetController::OnUpdate(float deltaTime) {
    BaseGadgetController::OnUpdate(deltaTime);
    jetBikeController->RotatePropellers(deltaTime);
}

void JetbikeGadgetController::OnWhiteScreenToGadgetStage() {
    SetJetbikeAction(JetbikeAction::ChaseIntro);
    Camera().EnableSuperspeedTunnel(true, true, false);
    // The second argument asks for autostop, so no call here ends the boost. Unlike the action
    // above, it isn't tied to the bike being ridden.
    jetBikeController->Speedup(true, true, false);
}

void JetbikeGadgetController::OnChaseStart() {
    SetJetbikeAction(JetbikeAction::FinalChaseStart);
    SetAnimationInFinalChase(true);
}

void JetbikeGadgetController::OnFinalChaseStart() { characterPathKinematics->AnimateCharacterToMiddleLane(); }

void JetbikeGadgetController::OnCatchUpToBoss() {
    EnableSuperSpeed(false);
    GameTime::StartSlowMotion(1.5f, 0.25f, 0);
    SetAnimationInFinalChase(false);
    // Dropped unless the bike is still ridden, so the hit has to be set before any Reset.
    TrySetFightAction(FightAction::BossHit);
    Camera().EnhanceSuperspeedTunnel(false);
    runnerController->OnEnableInput();
}

void JetbikeGadgetController::SubscribeToRunnerEvents(bool enable) {
    // The event is static and can outlive the ride, so each call with true needs a later one with
    // false, or ramps would still reach this bike.
    RunnerEvents::onSpeedRampEnter.AddOrRemove(enable, this, &JetbikeGadgetController::OnSpeedRampEnter);
}

void JetbikeGadgetController::OnSpeedRampEnter() {
    SetJetbikeAction(JetbikeAction::SpeedRampStart);
    jetBikeController->Speedup(true, true, false);
}

void JetbikeGadgetController::OnDuckStart() {
    BaseGadgetController::OnDuckStart();
    jetBikeController->SlideStart();
}

void JetbikeGadgetController::OnDuckEnd() {
    BaseGadgetController::OnDuckEnd();
    jetBikeController->SlideEnd();
}

void JetbikeGadgetController::Register() {
    using This = JetbikeGadgetController;
    Class<This, BaseGadgetController>("JetbikeGadgetController")
        .Field("characterAnimationController", &This::characterAnimationController)
        .Field("gadgetAnimationController", &This::gadgetAnimationController)
        .Field("jetBikeController", &This::jetBikeController);
}

}
