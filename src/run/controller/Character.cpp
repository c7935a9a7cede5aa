/*
 * Connects the run to the hero being played. SetSelectedCharacter unhooks the former hero, then
 * hands the new one to the controllers and subscribes to his animation events. The handlers below
 * turn those events into changes of input, camera, music and interface, or into effects on the
 * current characterController. SetCallbacks holds the main list of subscriptions for both
 * directions, so that hooking and unhooking can't drift apart.
 */
#include "run/controller/RunnerController.h"

#include "animation/GameTimeManager.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/particles/Particles.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/effects/ProjectileController.h"
#include "run/effects/VfxManager.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerController::SetSelectedCharacter(CharacterInstance* instance) {
    // Must come first, while selectedCharacter and activeCharacter still name the hero whose
    // events are hooked up. It also runs before the check below, so a null instance fails with the
    // old hero already unhooked.
    CleanCharacterAnimationEvents();
    Assert::NotNull(instance, "instance", "Character instance is null");
    runnerStateData->activeCharacter = instance;
    characterController = instance->characterController;
    characterManager->selectedCharacter->characterController->SetCharacterActive(true);
    instance->mainCharacterAnimationController->runnerGadgetsController = runnerGadgetsController.Get();

    instance->InstantiateRunnerEffects();
    superpowerController = characterController->superpowerController;
    const CharacterType type = instance->characterType;
    projectileController->Init(*this, *characterManager->characterCustomizations->projectilesConfiguration);
    projectileController->SetOrrinValuesForCharacter(CharacterTypeUtils::CharacterTypeAsString(type),
                                                     CharacterTypeUtils::GetRightCharacterIndex(type));

    // SetCallbacks subscribes to the events of selectedCharacter, so the new hero has to be in
    // place before it is called.
    characterManager->selectedCharacter = instance;
    SetCallbacks(true);
    onSelectedCharacterChanged();
    pickUpsController->SetActiveCharacter(instance);
    // Not part of SetCallbacks. CleanCharacterAnimationEvents removes it separately, through
    // activeCharacter.
    instance->characterAnimationEvents->onMusicStateChange.Add(this, &RunnerController::SetMusicState);
    characterController->GetTransform().SetLocalScale(One);
    characterAnimationController->SetCharacter(instance);
    characterPathKinematics->SetCharacter(instance);
    runnerUiController->SetCharacter(type);
    GameTimeManager::Follow({&GetTransform(), &characterController->GetTransform(), &cameraFollowPlayer->GetTransform(),
                             &bossCharacterManager->GetTransform()});
}

// Adds or removes the same list, depending on activate. Both calls must see the same
// selectedCharacter, or the handlers would stay on the old hero. It has to be set even for the
// very first removal.
void RunnerController::SetCallbacks(bool activate) {
    using Self = RunnerController;
    // This event belongs to the run and not to a hero, but it is dropped and added again with each
    // change all the same.
    RunnerEvents::onDropPodImminent.AddOrRemove(activate, this, &Self::TryTriggerGadgetSelection);

    CharacterAnimationEvents& events = *characterManager->selectedCharacter->characterAnimationEvents;
    events.onEnableInput.AddOrRemove(activate, this, &Self::OnEnableInput);
    events.onShowUI.AddOrRemove(activate, this, &Self::OnShowUi);
    events.onLandingStart.AddOrRemove(activate, this, &Self::OnLandingStart);
    events.onLandingEnd.AddOrRemove(activate, this, &Self::OnLandingEnd);
    events.onFloorFallVfx.AddOrRemove(activate, this, &Self::OnFloorFallVfx);
    events.onHitVfx.AddOrRemove(activate, this, &Self::OnHitVfx);
    events.onDisableJump.AddOrRemove(activate, this, &Self::OnJumpDisable);
    events.onRopeSlideStartVfx.AddOrRemove(activate, this, &Self::OnRopeSlideStartVfx);
    events.onRopeSlideEndVfx.AddOrRemove(activate, this, &Self::OnRopeSlideEndVfx);
    events.onWaterSplash.AddOrRemove(activate, this, &Self::OnWaterSplash);
    events.onCheckpointChargeVfx.AddOrRemove(activate, this, &Self::OnCheckpointChargeVfx);
    events.onCheckpointHitVfx.AddOrRemove(activate, this, &Self::OnCheckpointHitVfx);
    events.onCheckpointEndVfx.AddOrRemove(activate, this, &Self::OnCheckpointEndVfx);
    events.onSaveMeChargeVfx.AddOrRemove(activate, this, &Self::OnSaveMeChargeVfx);
    events.onEventEndVfx.AddOrRemove(activate, this, &Self::OnEventEndVfx);
    events.onLandingBlast.AddOrRemove(activate, this, &Self::OnLandingBlastVfx);
}

// Undoes what SetSelectedCharacter hooked up. The first three steps run in any case; the rest
// needs an active character, which is missing before the first selection.
void RunnerController::CleanCharacterAnimationEvents() {
    SetCallbacks(false);
    characterPathKinematics->SetCharacter(nullptr);
    characterAnimationController->SetCharacter(nullptr);
    if (!runnerStateData || !runnerStateData->activeCharacter) return;
    CharacterInstance& character = *runnerStateData->activeCharacter;
    character.characterAnimationEvents->onMusicStateChange.Remove(this, &RunnerController::SetMusicState);
    character.mainCharacterAnimationController->runnerGadgetsController = nullptr;
}

// Input stays off while the revival has him standing still. OnLandingEnd comes through here as
// well, so the same condition holds for it.
void RunnerController::OnEnableInput() {
    if (!interludes->revival.IsStandingStill()) runnerInputController->EnableInput(true);
}

void RunnerController::OnDisableInput() { runnerInputController->EnableInput(false); }

void RunnerController::OnShowUi() { runnerUiController->PlayShowUIAnimation(false, false); }

// Input is off from here until OnLandingEnd asks for it again.
void RunnerController::OnLandingStart() {
    OnDisableInput();
    characterController->GetTransform().SetPosition(Zero);
}

// Ends the intro: the flag goes down, the camera blends back to normal and the tunnel is taken
// away before input and interface return.
void RunnerController::OnLandingEnd() {
    isIntroTransition = false;
    cameraFollowPlayer->SetNormalCameraAfterBlend(0.5f);
    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::None);
    OnEnableInput();
    runnerUiController->TryShowBoostsUI();
    ShowIntroTrail();
}

// Takes only Up out of the present filter: Up and Down together become Down alone. Doing it twice
// changes nothing, and the filter stays that way until it is set anew.
void RunnerController::OnJumpDisable() {
    characterPathKinematics->SetAllowedInputFilter(characterPathKinematics->currentInputFilter & ~MoveActions::Up);
}

void RunnerController::SetMusicState(MusicState state) { gameAudioEventManager->SetMusicState(state); }

void RunnerController::OnFloorFallVfx() { characterController->floorFallSmoke->Play(); }

void RunnerController::OnHitVfx() { characterController->hitSmoke->Play(); }

// This and the next two are not in the list of SetCallbacks, so the animation events hooked up
// there don't lead to them.
void RunnerController::OnSideHitVfx() { characterController->vertigo->Play(); }

void RunnerController::OnSmackVfx() { characterController->smack->Play(); }

void RunnerController::OnCocoSmack() { characterController->cocoSmack->Play(); }

// The sparks are started here and stopped by the matching end event.
void RunnerController::OnRopeSlideStartVfx() { characterController->ropeSparks->Play(); }

void RunnerController::OnRopeSlideEndVfx() { characterController->ropeSparks->Stop(); }

void RunnerController::OnEventEndVfx() { characterController->fireworks->Play(); }

// The splash event alone is not enough: it shows only if the current crash is a fall into water.
void RunnerController::OnWaterSplash() {
    if (characterPathKinematics->currentCrashMode == CrashMode::FallWater)
        characterController->waterSplash->Play(true, false);
}

// Charge, hit and end share one effect. A charge starts only when that effect is idle, so a
// repeated event neither restarts it nor cuts off a hit, while Hit and Stop are played whatever is
// running.
void RunnerController::OnCheckpointChargeVfx() {
    if (!characterController->checkpointHit->Playing()) characterController->checkpointHit->Play("Charge", false);
}

void RunnerController::OnCheckpointHitVfx() { characterController->checkpointHit->Play("Hit", false); }

void RunnerController::OnCheckpointEndVfx() { characterController->checkpointHit->Play("Stop", false); }

void RunnerController::OnSaveMeChargeVfx() {
    // Set before Play, so that the parameter is in place when the effect starts.
    characterController->saveMeCharge->SetBoolParameter("FlareOn", true);
    characterController->saveMeCharge->Play("Start", false);
}

// Unlike the handlers above, it takes its effect from vfxManager, at the joint's position and with
// the joint handed along.
void RunnerController::OnLandingBlastVfx() {
    Transform& joint = *characterController->vfxJoint;
    vfxManager->Play(ParticleType::LandingBlast, joint.Position(), 1, &joint);
}

}
