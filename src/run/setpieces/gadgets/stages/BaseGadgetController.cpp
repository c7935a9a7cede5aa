/*
 * Puts the hero on a gadget, runs the ride and takes him off again. Init runs once, then
 * PrepareGadget and Reset enclose each ride, with isRidden as the mark between them. During a ride
 * two controllers take the place of the hero's own state machine, the rider's first and the
 * vehicle's second, and both are offered the same actions. Events from the rider's clips come back
 * here and are passed on to the vehicle, the camera, the movement and the run.
 */
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "core/util/StaticRandom.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"
#include "run/setpieces/gadgets/vehicles/GadgetController.h"

namespace Brenvik::Velmora {

using namespace Engine;

GadgetAnimationEvents& BaseGadgetController::RiderEvents() const {
    // The rider's controller comes first in the pair. The cast is to a reference, so a component
    // of another type throws std::bad_cast and doesn't yield null.
    return dynamic_cast<GadgetAnimationEvents&>(*AnimationControllers()[0]->baseAnimationEvents);
}

CameraFollowPlayer& BaseGadgetController::Camera() const { return *runnerController->cameraFollowPlayer; }

// Mounting and dismounting

void BaseGadgetController::Init(RunnerController& runner) {
    if (runnerController) return;
    runnerController = &runner;
    characterPathKinematics = runner.characterPathKinematics;
    // Mounting needs the machines and their parameter indices, so they are made now.
    for (GadgetAnimationController* controller : AnimationControllers()) controller->OnAwake();
    GetController().OnAwake();
    GetController().GetObject().SetActive(false);
}

void BaseGadgetController::PrepareGadget(CharacterInstance& character) {
    characterInstance = &character;
    characterController = character.characterController;
    isRidden = true;
    SubscribeToRunnerEvents(true);
    // The rider's controller is about to play on the hero's clip player, so his own machine has to
    // stop first.
    EnableASMOnCharacter(false);

    VqCharacterController& hero = *characterController;
    GadgetController& vehicle = GetController();
    // Reset undoes this by taking the vehicle out of activeAddOns.
    hero.AttachGadget(vehicle, CastsShadow());
    vehicle.Init(hero.GetJointsController(), false);
    vehicle.GetTransform().SetParent(hero.jointsRoot, false); // so the rider's clips bank and spin it
    vehicle.GetObject().SetActive(true);

    const auto [ofRider, ofVehicle] = AnimationControllers();
    ofRider->Init(*hero.animation, character.characterType, hero.GetTransform());
    // A vehicle is no hero and gets the type None, and its sounds come from where it is.
    ofVehicle->Init(*vehicle.animation, CharacterType::None, vehicle.GetTransform());
    SubscribeToCharacterEvents(true);
    vehicle.PrepareGadget();
}

void BaseGadgetController::Reset() {
    // Makes a second call do nothing, and also a call before the first ride.
    if (!std::exchange(isRidden, false)) return;
    // Listeners go before the machines are reset below. A state left during the reset could
    // otherwise be taken for the end of a crash or of the mounting.
    SubscribeToCharacterEvents(false);
    SubscribeToRunnerEvents(false);
    GadgetController& vehicle = GetController();
    if (characterController) characterController->activeAddOns.Remove(&vehicle);
    vehicle.ResetLightingColorValues();
    vehicle.ChangeRenderQueue(false); // the end of a tunnel reaches only what the hero still wears
    for (GadgetAnimationController* controller : AnimationControllers()) controller->Reset();
    // The event that ends a slide can't come any more.
    characterPathKinematics->isDucking = false;
    // This has to follow the controllers' Reset, which lets go of the hero's clip player, so that
    // two machines don't play on it at once.
    EnableASMOnCharacter(true);
    OnDismount();
    vehicle.GetObject().SetActive(false);
    // Left under the hero, it would be destroyed when the player changes the skin.
    vehicle.GetTransform().SetParent(&GetTransform(), false);
}

void BaseGadgetController::OnWhiteScreenFromGadgetStage() {
    Reset();
    // Outside the guard in Reset, so the tunnel goes off even if the ride had ended earlier.
    Camera().EnableSuperspeedTunnel(false, false);
}

void BaseGadgetController::EnableASMOnCharacter(bool enable) {
    if (!characterInstance) return;
    characterInstance->animationStateMachine->SetEnabled(enable);
    if (!enable) return;
    // Switching the machine on clears its parameters, so the hero's index is set again before the
    // Start action.
    MainCharacterAnimationController& own = *characterInstance->mainCharacterAnimationController;
    own.SetCharacterIndex(CharacterTypeUtils::GetRightCharacterIndex(characterInstance->characterType));
    own.SetAnimationAction(Action::Start);
}

// What the run and the hero's actions tell the gadget

void BaseGadgetController::OnUpdate(float deltaTime) {
    for (GadgetAnimationController* controller : AnimationControllers()) controller->TryUpdate(deltaTime);
}

void BaseGadgetController::TrySetAnimationAction(Action action) {
    if (!isRidden) return;
    // Both get the action, and each drops what its own list lacks.
    for (GadgetAnimationController* controller : AnimationControllers()) controller->TrySetAnimationAction(action);
}

void BaseGadgetController::TrySetHitAnimationAction(HitAction hitAction) {
    if (!isRidden) return;
    for (GadgetAnimationController* controller : AnimationControllers())
        controller->TrySetHitAnimationAction(hitAction);
}

void BaseGadgetController::TrySetFightAction(FightAction fightAction) {
    if (!isRidden) return;
    for (GadgetAnimationController* controller : AnimationControllers()) controller->TrySetFightAction(fightAction);
}

void BaseGadgetController::TrySetAnimationInAir(bool enable) {
    if (!isRidden) return;
    // A speed ramp gives one for its flight.
    if (!enable) runnerController->pickUpsController->OnMagnetEnd(true);
    for (GadgetAnimationController* controller : AnimationControllers()) controller->SetAnimationInAir(enable);
}

void BaseGadgetController::SetAnimationInFinalChase(bool enable) {
    for (GadgetAnimationController* controller : AnimationControllers()) controller->SetAnimationInFinalChase(enable);
}

void BaseGadgetController::EnableSuperSpeed(bool enable) {
    if (isRidden) GetController().Speedup(enable, false, false);
}

// What the rider's clips set off

void BaseGadgetController::SubscribeToCharacterEvents(bool enable) {
    using This = BaseGadgetController;
    // One list of connections serves both directions, so mounting and dismounting stay in step.
    // Between the two calls the runner, the kinematics and the events component have to stay the
    // same objects, or the old ones would keep their listeners.
    GadgetAnimationEvents& events = RiderEvents();
    AnimationControllers()[0]->animationStateMachine->callbacks.onPostStateChangeEvent.AddOrRemove(
        enable, this, &This::OnRiderStateChange);
    events.onGadgetAppearStart.AddOrRemove(enable, this, &This::OnGadgetAppearStart);
    events.onGadgetAppearEnd.AddOrRemove(enable, this, &This::OnGadgetAppearEnd);
    events.onGadgetCrash.AddOrRemove(enable, this, &This::OnGadgetCrash);
    events.onGadgetRestart.AddOrRemove(enable, this, &This::OnGadgetRestart);
    events.onDuckStart.AddOrRemove(enable, this, &This::OnDuckStart);
    events.onDuckEnd.AddOrRemove(enable, this, &This::OnDuckEnd);
    events.onEnableAnimatedCamera.AddOrRemove(enable, this, &This::OnEnableAnimatedCamera);
    events.onDisableAnimatedCamera.AddOrRemove(enable, this, &This::OnDisableAnimatedCamera);
    events.setRandomJumpIndex.AddOrRemove(enable, this, &This::SetRandomJumpIndex);
    events.onCrashEnd.AddOrRemove(enable, characterPathKinematics.Get(), &CharacterPathKinematics::OnCrashEnd);
    events.onSaveMeEnd.AddOrRemove(enable, &runnerController->interludes->revival, &Revival::Finish);
    events.onEnableInput.AddOrRemove(enable, runnerController.Get(), &RunnerController::OnEnableInput);
    events.onDisableInput.AddOrRemove(enable, runnerController.Get(), &RunnerController::OnDisableInput);
}

void BaseGadgetController::OnGadgetAppearStart() { GetController().Appear(); }

// Two ways lead here: the clip's event, and OnRiderStateChange when the Mount state is left while
// the mounting is still on.
void BaseGadgetController::OnGadgetAppearEnd() { runnerController->TryTriggerTeleportToGadgetStage(); }

// OnGadgetRestart turns the same two things on again.
void BaseGadgetController::OnGadgetCrash() {
    GetController().EnableIdleEffects(false, false);
    Camera().EnableSuperspeedTunnel(false, false);
}

void BaseGadgetController::OnGadgetRestart() {
    GetController().EnableIdleEffects(true, false);
    Camera().EnableSuperspeedTunnel(true, true, false);
}

void BaseGadgetController::OnDuckStart() { characterPathKinematics->OnDuckStart(); }

void BaseGadgetController::OnDuckEnd() { characterPathKinematics->OnDuckEnd(); }

void BaseGadgetController::OnEnableAnimatedCamera(float blendStart, float blendEnd) {
    Camera().SetAnimatedCameraMode({.startBlend = blendStart, .animationEnd = blendEnd, .introBlendDuration = 0.25f});
}

void BaseGadgetController::OnDisableAnimatedCamera() {
    // A camera mode that was chosen in the meantime is left as it is.
    if (Camera().CurrentFollowMode() == CameraFollowPlayer::CameraFollowMode::Animated)
        Camera().SetNormalCameraAfterBlend(0.2f);
}

/// A clip that is cut short doesn't tell its end, and the run would wait for it.
void BaseGadgetController::OnRiderStateChange(int layer, int from, int) {
    // A negative index stands for no earlier state, so there is no name to look up.
    if (layer != 0 || from < 0) return;
    const std::string& left = AnimationControllers()[0]->animationStateMachine->GetLayerStateName(0, from);
    // This runs after a crash that played to its end as well as after one cut short, so
    // OnCrashLeft can follow OnCrashEnd.
    if (left == "Crash") characterPathKinematics->OnCrashLeft();
    // The check on the mounting keeps this to a mount that the run is still waiting for.
    if (left == "Mount" && runnerController->interludes->mounting.IsOn()) OnGadgetAppearEnd();
}

void BaseGadgetController::SetRandomJumpIndex() {
    // Drawn once for both, so the rider and his vehicle get the same jump.
    const int index = StaticRandom::Next(0, 2);
    for (GadgetAnimationController* controller : AnimationControllers()) controller->SetJumpIndex(index);
}

void BaseGadgetController::Register() { Class<BaseGadgetController, Component>("BaseGadgetController"); }

}
