/*
 * Plays out a win from the last tap on, along one of three paths. With a captive, the cage opens,
 * the friend takes the hero's place and the ship crashes; without one, the scene goes straight to
 * the crash; in a special event the win counts for a mission and may bring another boss. Clip
 * events move the steps along, so each callback is set before the clip that fires it. The first
 * two paths meet in OnTransformationToBossCrashBlankScreen, after which the landing starts
 * PlayBossCrashAnimation and the portal leads to PlayOutro.
 */
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/objects/SceneObject.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalState.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossAnimationEvents.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightCameraController.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/boss/BossFightScene.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/RunConfiguration.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/kit/StoryLine.h"
#include "user/progress/BuilderStateLogic.h"

namespace Brenvik::Velmora {

using namespace Engine;

// ---------------------------------------------------------------- the last tap

void BossFightController::FinishBoss() {
    // Stored alone, the forgotten health would bring a beaten boss back in full strength.
    const UserPrefs::OneSave together;
    // Stays set until the run takes over again: the crash step, the mission win, OnEndStateReached
    // and CleanupScene each clear it.
    runnerController->isBossFightEndTransition = true;
    runnerController->runnerUiController->SetState(RunnerUIController::State::NoUI);
    EnableTapAttacks(false);
    // Init leaves hasCaptive false in a special event run, so the cage ending cannot start there,
    // even for a boss that has a cage.
    if (hasCaptive)
        FinishBossNormal();
    else if (bossData->type == BossData::SubType::SpecialEvent || isSpecialEventRun)
        FinishBossSpecialEvent();
    else
        FinishBossWithBox();
    runnerController->runnerStateData->isBossFightWon = true;
    ReportQTE(true);
}

void BossFightController::FinishBossNormal() {
    currentState = State::QTEBossDeath;
    DeleteBossSavedHealth();
    // The hero holds the item first; the same object moves to the friend once the cage is open.
    GivePowerItemTo(Hero());
    bossCharacterManager->GetAnimationEvents(BossCharacterManager::AnimationCallbackTarget::CagedCharacter)
        ->onCageOpenToTransformationAnimationCallback =
        DipToWhiteThen(&BossFightController::OnCageOpenToTransformationBlankScreen, InkFigures::Cut::ToFreedom);
    scene->PlayCageOpenVFX(bossCharacterManager->cagedCharacterType);
    bossCharacterManager->SetBossAnimation(Action::CageOpen);
    gameAudioEventManager->SetMusicState(MusicState::BossWin);
    FinishWorldBoss(true);
}

void BossFightController::FinishBossWithBox() {
    currentState = State::QTEBossDeath;
    DeleteBossSavedHealth();
    // With no friend to transform, the win clip leads directly to the step that the cage ending
    // reaches after its transformation.
    ShipEvents().onCagelessWinToBossSpecialCrashAnimationsCallback =
        DipToWhiteThen(&BossFightController::OnTransformationToBossCrashBlankScreen, InkFigures::Cut::ToLanding);
    bossCharacterManager->SetBossAnimation(Action::CagelessWin);
    Ship().ThrowBountyBox();
    gameAudioEventManager->SetMusicState(MusicState::BossWin);
    Panel().freedomLine->Say("story.free.all");
    FinishWorldBoss(false);
    // The box on the road behind him only shows it: the player may never get there.
    if (bossData->type == BossData::SubType::BountyBox) runnerController->runnerManager->GiveBossBox();
}

void BossFightController::FinishBossSpecialEvent() {
    // Going to End at once stops the ship's movement and the fight's clock while the last clip
    // still plays.
    currentState = State::End;
    // The goal only counts after the clip. If the app dies before that, one more tap beats the boss again.
    SaveBossHealth();
    ShipEvents().onCagelessWinToBossSpecialCrashAnimationsCallback = {this,
                                                                      &BossFightController::OnSpecialEventBossBeaten};
    bossCharacterManager->SetBossAnimation(Action::CagelessWin);
}

void BossFightController::OnSpecialEventBossBeaten() {
    // Joins the deleted health and the counted goal in one save. Health stored as gone without the
    // goal would cost the player the win.
    const UserPrefs::OneSave together;
    DeleteBossSavedHealth();
    runnerController->runnerUiController->SetState(RunnerUIController::State::Runner);
    runnerController->isBossFightEndTransition = false;
    SpecialEventsManager& missions = *runnerController->specialEventsManager;
    // Fetched before the goal is updated, so the check below is about the mission this win counted
    // for, whichever is current afterwards.
    const auto mission = missions.GetCurrentRunningGoal();
    missions.TryToUpdateGoal(GoalType::DefeatRaccoonBoss, 1);
    // A mission that wants more wins brings the next boss. DipToWhiteThen only builds a callback,
    // as for a clip event; the call at the end of the line starts the dip right away.
    if (mission && !mission->IsGoalDone())
        DipToWhiteThen(&BossFightController::MeetNextMissionBoss, InkFigures::Cut::ToRoad)();
}

void BossFightController::MeetNextMissionBoss() {
    // The win has cleared bossSaveState, so health and stage are set up anew before the run goes
    // on. The step used after an expired attack then serves for the way back to the road.
    BeginHealth(true);
    OnQTEExpiredFadeToRunnerBlankScreen();
}

void BossFightController::FinishWorldBoss(bool unlockCharacter) {
    // When FinishWorld returns false, the unlock is skipped too. The index passed on below is read
    // after this call, so it is the one the builder has moved on to.
    if (!builderProgress->FinishWorld()) return;
    OnWorldFinish(builderProgress->CurrentWorldIndex());
    if (unlockCharacter) UnlockCharacter();
}

void BossFightController::OnWorldFinish(int nextWorld) {
    RunnerController& run = *runnerController;
    run.runnerStateData->bossFightUnlockedWorldId = run.universeData->allWorlds[nextWorld]->Name();
    // Asked for only when the builder has arrived at world index 1.
    if (nextWorld == 1) run.runConfiguration->SpawnTeamworkCheckpointNext();
    run.specialEventsManager->OnWorldFinish();
}

void BossFightController::UnlockCharacter() {
    CharacterManager& characters = *runnerController->characterManager;
    // worldIndex still names the world of this fight, as stored by Init, so the friend is found
    // one further on: a win at index 2 frees the group of index 3.
    const CharacterSkinGroup& freed = characters.characterCustomizations->GetSkinGroupByWorldIndex(worldIndex + 1);
    runnerController->runnerStateData->bossFightUnlockedCharacterId = freed.DefaultSkin().id;
    characters.UnlockCharacter(freed.characterType);
}

// ---------------------------------------------------------------- the freed friend

void BossFightController::GivePowerItemTo(const CharacterInstance& character) {
    // A fight without a captive has no item.
    if (!powerItem) return;
    powerItem->SetActive(true);
    powerItem->GetTransform().SetParent(character.characterController->addonJoint);
    // Puts the item right on the joint, whatever offset it had under its former parent.
    powerItem->GetTransform().SetLocalPosition(Zero);
}

void BossFightController::OnCageOpenToTransformationBlankScreen() {
    const auto putOnStage = [this](const VqCharacterController& model) {
        model.GetTransform().SetPosition(scene->GetTransform().Position());
        model.GetTransform().SetWorldRotation(NoRotation);
    };
    const CharacterInstance& freed = *bossCharacterManager->cagedCharacter;
    // The friend is let go from the cage before being placed, or the attachment could pull the
    // model off the spot it is given next.
    bossCharacterManager->SetCagedCharacterAttachmentMode(BossCharacterManager::AttachnmentMode::None);
    putOnStage(*freed.characterController);
    GivePowerItemTo(freed);
    if (powerItem) powerItem->GetTransform().SetLocalRotation(NoRotation);
    HideBoss();

    // The friend as a hero plays the same clip, unseen until the swap.
    ChangeMainCharacterToNext();
    // Fetched only now, since the call above may have destroyed the former hero and selected
    // another.
    VqCharacterController& model = *Hero().characterController;
    EnableOwnAnimation(false);
    putOnStage(model);
    model.EnableRenderers(false);
    // The camera already follows this model's joint although its renderers are off, so the view
    // does not jump when the two are swapped.
    scene->cameraController->AttachToCharacter(model);

    // These events, too, are looked up after the change of hero, because
    // InitMainCharacterQTEController may have run again for the new one.
    HeroEvents().onTransformationSwapCharactersAnimationsCallback = {this, &BossFightController::SwapCharacters};
    HeroEvents().onTransformationTransitionToBossCrashAnimationCallback =
        DipToWhiteThen(&BossFightController::OnTransformationToBossCrashBlankScreen, InkFigures::Cut::ToLanding);
    bossCharacterManager->SetBossAnimation(Action::QTETransformation);
    scene->LinkCharactersToVFX(model, *freed.characterController);
    Panel().freedomLine->Say("story.free." + std::string(NameOf(freed.characterType)));
    scene->PlayTransformationVFX(freed.characterManager->GetCharacterSkinGroup(Hero().characterType));
}

void BossFightController::ChangeMainCharacterToNext() {
    CharacterManager& characters = *bossCharacterManager->characterManager;
    const CharacterSkinGroup& group = characters.characterCustomizations->GetSkinGroupByWorldIndex(worldIndex + 1);
    const SkinData& skin = group.DefaultSkin();
    // The player may already be running in the friend's default skin; then the hero is kept and
    // simply made active.
    if (Hero().skinData.Get() == &skin) {
        characters.SetCharacterActive(Hero(), true);
    } else {
        // The order matters here. The camera lets go of the old hero before it is destroyed, and
        // Hero() names the new one only after SelectCharacter, so the runner and the attack's
        // controller are set up after that. The caller attaches the camera again.
        scene->cameraController->DetachFromCharacter();
        EnableOwnAnimation(true);
        characters.DestroyCharacter(&Hero());
        characters.SelectCharacter(skin.id);
        runnerController->SetSelectedCharacter(&Hero());
        bossCharacterManager->InitMainCharacterQTEController();
        EnableOwnAnimation(false);
        bossCharacterManager->SetMainCharacterAnimationControllerActive(true);
    }
    bossCharacterManager->SetMainCharacterAnimationControllerCharacterType(group.characterType);
}

// Both models were put on the same spot, so trading their visibility looks like one figure
// changing. The friend's own model stays until the crash step despawns it.
void BossFightController::SwapCharacters() {
    Hero().characterController->EnableRenderers(true);
    bossCharacterManager->cagedCharacter->characterController->EnableRenderers(false);
}

// ---------------------------------------------------------------- the crash and the portal

void BossFightController::OnTransformationToBossCrashBlankScreen() {
    // With this state GetBossDistance becomes 0, so the ship heads for a place level with the
    // runner, where it will crash.
    currentState = State::RunnerBossCrash;
    // Makes sure the hero is visible even if the swap event never came.
    Hero().characterController->EnableRenderers(true);
    HideBoss();
    bossCharacterManager->DespawnCagedCharacter();
    runnerController->worldStreamingController->SwitchToBossPortal();
    runnerController->interludes->tapScene.End(Interlude::Ending::Played);
    runnerController->runnerUiController->SetState(RunnerUIController::State::Runner);
    runnerController->isBossFightEndTransition = false;

    // The crash waits until the hero has landed. EndRun takes this listener off again, in case the
    // run ends first.
    Hero().characterAnimationEvents->onLandingAfterQTEEnd.Add(this, &BossFightController::PlayBossCrashAnimation);
    CharacterPathKinematics& kinematics = *runnerController->characterPathKinematics;
    kinematics.StartLandingAfterQTE(landingAfterQTEAnimationDuration, landingAfterQTEBlendDuration);
    // Input stays paused through the landing and the crash; PlayOutro resumes it.
    kinematics.TryPauseInput();
}

void BossFightController::PlayBossCrashAnimation() {
    bossCharacterManager->SetBossVisible(true);
    ShipEvents().onShipDestroyedAnimationCallback = {&Ship(), &BossShipController::PlayCrashVFX};
    bossCharacterManager->SetBossAnimation(Action::Crash);
}

void BossFightController::PlayOutro(Vector3 position) {
    currentState = State::Outro;
    runnerController->characterPathKinematics->TryResumeInput();
    // Init keeps a next boss only for a fight with a captive, so after the other world ending the
    // outro is over at once.
    if (nextWorldBossData) {
        BossCharacterManager& characters = *bossCharacterManager;
        characters.DespawnBossWithCagedCharacter();
        characters.SpawnBoss(*nextWorldBossData, true, builderProgress->AllBossesDefeated());
        // InitFight subscribed for the boss that has just been despawned, so the new one needs it
        // done again. The end of its clip then leads to OnEndStateReached.
        characters.SubscribeForAnimationEvents({this, &BossFightController::OnQTEIdleStateReached},
                                               {this, &BossFightController::OnEndStateReached});
        if (nextWorldBossData->HasCagedCharacter()) {
            const auto& worlds = runnerController->universeData->allWorlds;
            // Counts from the run's current world, not from worldIndex, which still names the
            // world of the beaten boss.
            characters.SpawnCagedNextWorldCharacter(worlds.IndexOf(runnerController->runnerStateData->currentWorld));
            characters.SetCagedCharacterAttachmentMode(BossCharacterManager::AttachnmentMode::Visibility);
        }
        characters.TryToggleBuilderMaterials(false);
        SetBossPositionInFrontOfCharacter(position);
        StartAnimatingBoss(Action::FightOutro);
    } else {
        OnEndStateReached();
    }
    runnerController->pickUpsController->PauseBoosts(false, true);
    OnBossFightExit();
}

// Comes from the outro clip's end or, with no next boss, directly from PlayOutro. In End the ship
// no longer follows the runner, and its vehicle loop is stopped separately because hiding the boss
// only changes what is seen.
void BossFightController::OnEndStateReached() {
    currentState = State::End;
    runnerController->runnerUiController->SetState(RunnerUIController::State::Runner);
    runnerController->isBossFightEndTransition = false;
    HideBoss();
    Ship().TryStopVehicleLoop();
}

}
