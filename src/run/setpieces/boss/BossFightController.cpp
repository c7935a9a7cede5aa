/*
 * Drives a boss through one run: spawns it, keeps it near the runner, tracks its health and clears
 * everything away. Init stores the references and builds what a fight needs, then StartRun or
 * StartFlyby picks a state, and OnUpdate acts on currentState until CleanupScene returns it to
 * None. Clip events report back through callbacks, which are set before their clip starts. The
 * loaded health is in bossFightSaveState, and bossSaveState points into it, so the pointer must
 * not outlive it. EndRun saves before it cleans up, because CleanupScene drops the health unsaved.
 */
#include "run/setpieces/boss/BossFightController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "core/prefs/UserPrefs.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/drawing/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossAnimationEvents.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightBackground.h"
#include "run/setpieces/boss/BossFightCameraController.h"
#include "run/setpieces/boss/BossFightScene.h"
#include "run/setpieces/boss/BossShipController.h"
#include "screens/kit/StoryLine.h"
#include "user/progress/BuilderStateLogic.h"

namespace Brenvik::Velmora {

using namespace Engine;

BossShipController& BossFightController::Ship() const { return *bossCharacterManager->bossShipController; }

BossAnimationEvents& BossFightController::ShipEvents() const {
    return *bossCharacterManager->GetAnimationEvents(BossCharacterManager::AnimationCallbackTarget::Ship);
}

BossAnimationEvents& BossFightController::HeroEvents() const {
    return *bossCharacterManager->GetAnimationEvents(BossCharacterManager::AnimationCallbackTarget::MainCharacter);
}

// Looked up afresh on each call, because ChangeMainCharacterToNext can replace the selected
// character in the middle of a win. A reference kept from before that may belong to a destroyed
// hero.
CharacterInstance& BossFightController::Hero() const {
    return *bossCharacterManager->characterManager->selectedCharacter;
}

BossQTEUIController& BossFightController::Panel() const {
    return *runnerController->runnerUiController->bossQTEUIController;
}

// ---------------------------------------------------------------- the start of a run

void BossFightController::Init(RunnerController& runner, BuilderStateLogic& builder, BossCharacterManager& characters,
                               GameAudioEventManager& audio, int world, BossData& currentWorldBoss, bool isBossFight,
                               bool isSpecialEvent, BossData* nextWorldBoss) {
    // The references go in first: CleanupScene below works on the character manager and the
    // runner, and returns early without a manager.
    runnerController = &runner;
    builderProgress = &builder;
    bossCharacterManager = &characters;
    gameAudioEventManager = &audio;
    CleanupScene(); // the hub may have left its boss
    worldIndex = world;
    bossData = &currentWorldBoss;
    isSpecialEventRun = isSpecialEvent;
    bossFightDuration = 0;
    bossFightQTEDuration = 0;

    characters.SpawnBoss(currentWorldBoss, true, builder.AllBossesDefeated());
    // A captive needs all three: a boss with a cage, a run outside special events, and bosses
    // still left to beat. The answer decides between four health stages and three, and whether
    // there is a power item, a cage ending and a next boss for the outro.
    hasCaptive = currentWorldBoss.HasCagedCharacter() && !isSpecialEvent && !builder.AllBossesDefeated();
    nextWorldBossData = hasCaptive ? nextWorldBoss : nullptr;
    if (hasCaptive) {
        characters.SpawnCagedNextWorldCharacter(builder.CurrentWorldIndex());
        characters.SetCagedCharacterAttachmentMode(BossCharacterManager::AttachnmentMode::Visibility);
    } else {
        characters.DisableCage(currentWorldBoss.type == BossData::SubType::BountyBox);
    }
    characters.TryToggleBuilderMaterials(false);
    characters.EnableRunnerFog();
    characters.ToggleMaterialsRunner(true);
    characters.SetRaccoonAttachmentMode(BossCharacterManager::AttachnmentMode::Visibility);
    if (isBossFight) InitFight();
}

void BossFightController::InitFight() {
    qteTimer.action = {this, &BossFightController::FailQTE};
    Content::ReadAhead({bossData->inkFigure.path});

    // Scene and environment are built now but kept inactive, so opening the tap scene need not
    // instantiate them. The ink figures hang on the camera and the environment on this object,
    // outside the scene, so CleanupScene has to destroy them separately.
    scene = &Instantiate(*bossFightScenePrefab, &GetTransform());
    scene->GetObject().SetActive(false);
    scene->cameraController->Init(*runnerController->cameraFollowPlayer);
    inkFigures = &Instantiate(*inkFiguresPrefab, &runnerController->cameraFollowPlayer->camera->GetTransform());
    animatedBackground = &Instantiate(*bossData->bossFightBackgroundPrefab, &scene->GetTransform());
    animatedBackground->Init(bossData->backgroundColorTop, bossData->backgroundColorBottom);
    environment = &Instantiate(*bossData->environmentPrefab, &GetTransform());
    environment->GetObject().SetActive(false);
    // Its clips must not start by themselves, because OnUpdate moves their time on by hand while
    // the tap scene is shown.
    environment->playAtStart = false;
    if (hasCaptive) SetPowerItem();

    bossCharacterManager->InitMainCharacterQTEController();
    bossCharacterManager->AttachAnimatedBackground(*animatedBackground);
    bossCharacterManager->SubscribeForAnimationEvents({this, &BossFightController::OnQTEIdleStateReached},
                                                      {this, &BossFightController::OnEndStateReached});

    Panel().SetBossFightCountdown(qteTimer, bossData->qteDuration);
    Panel().SetBossQTETapAction({this, &BossFightController::OnTapAttack});
    if (hasCaptive)
        Panel().Switch4StagesHealthbar();
    else
        Panel().Switch3StagesHealthbar();
}

// Finds the item that passes from the hero to the freed friend. Tibbo's is already on the model
// and is used as it is; for other types a copy of their group's crystal is made. It needs the
// caged character and the scene to exist, and stays inactive until GivePowerItemTo.
void BossFightController::SetPowerItem() {
    const CharacterInstance& captive = *bossCharacterManager->cagedCharacter;
    if (captive.characterType == CharacterType::Tibbo)
        powerItem = &captive.characterController->specialItemRenderer->GetObject();
    else
        powerItem = &Instantiate(*captive.characterManager->GetCharacterSkinGroup(captive.characterType).crystal);
    powerItem->SetActive(false);
    scene->powerItem = powerItem;
}

void BossFightController::StartRun(bool oneRun) {
    // Set before BeginHealth, since UpdateShipVFX reads the state to choose how the engines look.
    currentState = State::RunnerNormal;
    BeginHealth(oneRun);
    HideBoss();
    appearing = StartRoutine(AppearAfter(introDelay, Action::FightIntro));
}

// After the intro story the boss shows at once and is merely hidden when its clip ends, so the
// Flyby state lasts and PlayIntroSpawnAnimation can still bring it back. In the lesson it is
// placed but stays hidden. Otherwise it appears after flybyDelay, and the end of its clip asks for
// the clean-up. A special event run that matches neither of the first two cases shows no boss.
void BossFightController::StartFlyby(bool fromIntroStory, bool isRunningLesson) {
    currentState = State::Flyby;
    hubEndCleanUpTrigger = false;
    HideBoss();
    if (fromIntroStory) {
        ShipEvents().onHubEndAnimationEndCallback = {this, &BossFightController::HideBoss};
        SetBossPositionInFrontOfCharacter(runnerController->characterPathKinematics->worldSpacePosition);
        StartAnimatingBoss(Action::IntroStoryRunnerWelcome);
    } else if (isRunningLesson) {
        SetBossPositionInFrontOfCharacter(runnerController->characterPathKinematics->worldSpacePosition);
    } else if (!isSpecialEventRun) {
        ShipEvents().onHubEndAnimationEndCallback = {this, &BossFightController::TriggerCleanUp};
        appearing = StartRoutine(AppearAfter(flybyDelay, Action::HubEnd));
    }
}

void BossFightController::PlayIntroSpawnAnimation() {
    if (currentState != State::Flyby) return; // it has left already
    bossCharacterManager->ResetAnimationTriggers();
    ShipEvents().onIntroStorySpawnEndCallback = {this, &BossFightController::TriggerCleanUp};
    StartAnimatingBoss(Action::IntroStoryTutorialSpawn);
}

// Reads the runner's position after the wait, so the boss is placed from where the runner is by
// then. CleanupScene stops the routine, so a run that ends during the delay gets no late boss.
Routine BossFightController::AppearAfter(float seconds, Action action) {
    co_await Seconds(seconds);
    bossCharacterManager->ResetAnimationTriggers();
    SetBossPositionInFrontOfCharacter(runnerController->characterPathKinematics->worldSpacePosition);
    StartAnimatingBoss(action);
    if (action == Action::FightIntro && !isSpecialEventRun) Panel().arrivalLine->Say("story.here." + bossData->Name());
}

// The update with zero time follows at once, so the manager need not wait for the next frame to
// act on the new clip.
void BossFightController::StartAnimatingBoss(Action action) {
    bossCharacterManager->SetBossVisible(true);
    bossCharacterManager->SetBossAnimation(action);
    bossCharacterManager->OnUpdate(0);
}

void BossFightController::HideBoss() { bossCharacterManager->SetBossVisible(false); }

// ---------------------------------------------------------------- each frame

void BossFightController::OnUpdate(float deltaTime) {
    if (!ActiveAndEnabled()) return;
    // A step held back by a pause comes first, so the rest of the frame already sees the state it
    // leaves behind.
    if (isBlankScreenDue) OnBlankScreen();
    // The clip's end just raises a flag and the clean-up happens here, so the ship is not
    // despawned inside a callback of its own animation.
    if (currentState == State::Flyby && hubEndCleanUpTrigger) return CleanupScene();

    const bool isOver = currentState == State::None || currentState == State::End;
    if (!isOver && !isQTESceneEnabled) UpdateMovement(deltaTime);
    qteTimer.OnUpdate(deltaTime);
    // The fight's length includes the tap scene but not the fly-past or the outro. The attack's
    // own time below is narrower still: it leaves out hits and transitions.
    if (!isOver && currentState != State::Flyby && currentState != State::Outro) bossFightDuration += deltaTime;
    if (currentState == State::QTEIdle) bossFightQTEDuration += deltaTime;
    if (isQTESceneEnabled)
        for (const auto& clip : environment->States()) clip->time += deltaTime;
    bossCharacterManager->OnUpdate(deltaTime);
}

void BossFightController::OnLateUpdate() {
    if (!scene) return;
    // The camera moves first, so the scene's late update finds it at this frame's place.
    scene->cameraController->OnUpdate();
    scene->OnLateUpdate();
}

// Corrects the ship's distance by changing its speed, not by jumping. The further it is off, up to
// speedBlendDistance, the more its speed leaves the runner's for the target. With a runner at 10,
// a factor of 2 and a blend distance of 4, a ship 2 behind its place gets halfway from 10 to 20,
// so 15; one 4 too far ahead gets 5.
void BossFightController::UpdateMovement(float deltaTime) {
    const float runnerSpeed = runnerController->characterPathKinematics->currentSpeed;
    const Vector3 position = Ship().GetTransform().Position();
    const float behind =
        runnerController->characterPathKinematics->worldSpacePosition.z + GetBossDistance() - position.z;
    const float target = behind > 0 ? runnerSpeed * bossData->speedFactor : runnerSpeed / bossData->speedFactor;
    const float speed = Lerp(runnerSpeed, target, Clamp01(std::abs(behind) / bossData->speedBlendDistance));
    bossCharacterManager->SetPosition(position + Forward * (speed * deltaTime));
}

float BossFightController::GetBossDistance() const {
    // In the crash and the outro the ship aims to be level with the runner, so currentState has to
    // be set before the boss is placed.
    const bool isLevel = currentState == State::RunnerBossCrash || currentState == State::Outro;
    return isLevel ? 0 : bossData->runAwayCharacterDistance;
}

// Takes only z from the given point; x and y become zero, whatever side or height the runner is
// at.
void BossFightController::SetBossPositionInFrontOfCharacter(Vector3 position) {
    bossCharacterManager->SetPosition({0, 0, position.z + GetBossDistance()});
}

// Shifts the ship by the given offset, so it keeps its place relative to things moved by the same
// amount. In None there is nothing to shift, as CleanupScene has despawned the boss.
void BossFightController::OffsetTo000(Vector3 offset) {
    if (NeedsUpdate()) bossCharacterManager->SetPosition(Ship().GetTransform().Position() + offset);
}

void BossFightController::Shoot() {
    if (!CanShoot()) return;
    bossCharacterManager->SetBossAnimation(Action::Shooting);
    Ship().PlayShootVFX();
}

void BossFightController::Pause() { Panel().Pause(); }

void BossFightController::Resume() { Panel().Resume(); }

// ---------------------------------------------------------------- health

BossFightController::StageHealth BossFightController::CalculateStageHealth() const {
    // Splits the health into equal stages, fought from the top down and counted from 0. With four
    // stages a share is 25: at 60 percent two stages are still to come, so this is stage 1, with
    // (60 - 50) * 4 = 40 percent of its own health. Exactly 75 percent is a full stage 1, not an
    // empty stage 0. Without a bossSaveState, as after a win, health reads as zero, which gives
    // the last stage at 0 percent.
    const float percent = (bossSaveState ? bossSaveState->currentHealth : 0) / bossData->maxHealth * 100;
    const int stages = hasCaptive ? 4 : 3;
    const int share = 100 / stages;
    int later = stages - 1; // how many stages are still to come
    while (later > 0 && percent <= later * share) --later;
    return {static_cast<Stage>(stages - 1 - later), (percent - later * share) * stages};
}

void BossFightController::SetBossStage(Stage stage) {
    // Stored before UpdateShipVFX runs, which compares it with the stage of each engine.
    currentStage = stage;
    bossCharacterManager->SetBossStage(stage);
    UpdateShipVFX();
}

void BossFightController::UpdateShipVFX() {
    if (!bossCharacterManager->bossShipController) return;
    const auto stateOf = [this](Stage engine) {
        using enum BossShipController::EngineState;
        // Checked before the stages, since by the outro the ship may be the next boss's while
        // currentStage still holds the beaten one's.
        if (currentState == State::Outro || currentState == State::End) return Working;
        if (currentState == State::RunnerBossCrash || currentState == State::QTEBossDeath) return Broken;
        if (currentStage == engine) return Ship().CalculateEngineState(CalculateStageHealth().percent);
        // An engine whose stage is still to come works; one whose stage is over stays damaged.
        return currentStage < engine ? Working : Damaged;
    };
    Ship().SetIsEngine1Working(stateOf(Stage::Engine1));
    Ship().SetIsEngine2Working(stateOf(Stage::Engine2));
}

void BossFightController::BeginHealth(bool oneRun) {
    // Loading comes first because it sets bossSaveState, from which both the run's record and the
    // stage are taken.
    LoadSaveData(oneRun);
    runnerController->runnerStateData->SetBossHealth(bossData->maxHealth, bossSaveState->currentHealth,
                                                     bossData->healthPerTap);
    SetBossStage(CalculateStageHealth().stage);
}

void BossFightController::LoadSaveData(bool oneRun) {
    const std::string text = UserPrefs::GetString(SaveStatePrefsKey);
    bossFightSaveState = BossFightPersistentState::Parse(text);
    if (!bossFightSaveState) {
        // The next save overwrites this key, so text that could not be parsed is handed over
        // before an empty state takes its place.
        if (!text.empty()) UserPrefs::KeepUnreadable(SaveStatePrefsKey);
        bossFightSaveState.emplace();
    }
    // Points into bossFightSaveState, so it has to be nulled before the entry is deleted or the
    // whole state is reset.
    bossSaveState = &bossFightSaveState->GetBossPersistentState(bossData->Name(), bossData->maxHealth);
    // One without health was beaten, and the app died before its mission could count that.
    if (oneRun && bossSaveState->currentHealth > 0) bossSaveState->currentHealth = bossData->maxHealth;
    // The boss may have been stronger when this was saved.
    bossSaveState->currentHealth = std::clamp(bossSaveState->currentHealth, 0.0f, bossData->maxHealth);
}

void BossFightController::SaveBossHealth() {
    // Outside a fight no health is loaded, so pausing or quitting then leaves the stored text
    // alone.
    if (!bossFightSaveState) return;
    UserPrefs::SetString(SaveStatePrefsKey, bossFightSaveState->ToString());
    UserPrefs::Save();
}

void BossFightController::DeleteBossSavedHealth() {
    bossSaveState = nullptr;
    bossFightSaveState->DeleteBossState(bossData->Name());
    SaveBossHealth();
}

void BossFightController::WhenAppPaused(bool paused) {
    if (paused) SaveBossHealth();
}

// ---------------------------------------------------------------- the end of a run

void BossFightController::EndRun() {
    // Loaded health marks a fight, so a fly-past goes straight to the clean-up. A boss with health
    // left is saved for a later run; for one at zero, or with its pointer already cleared by a
    // win, the entry is deleted.
    if (bossFightSaveState) {
        if (bossSaveState && bossSaveState->currentHealth > 0)
            SaveBossHealth();
        else
            DeleteBossSavedHealth();
        // The hero may outlive the fight, so a landing still awaited must not call back into it.
        Hero().characterAnimationEvents->onLandingAfterQTEEnd.Remove(this,
                                                                     &BossFightController::PlayBossCrashAnimation);
        OnBossFightExit();
    }
    CleanupScene();
}

// Both PlayOutro and EndRun come here. Each duration is swapped for zero as it is reported, so the
// second visit adds nothing, and an attack that FinishBoss has reported as won is not reported
// again as lost.
void BossFightController::OnBossFightExit() {
    if (bossData->type == BossData::SubType::Normal && bossFightDuration > 0)
        runnerController->runnerStateData->OnBossFightEnd(std::exchange(bossFightDuration, 0.0f));
    ReportQTE(false);
}

void BossFightController::ReportQTE(bool won) {
    if (bossFightQTEDuration > 0)
        runnerController->runnerStateData->AddBossFightQTE(std::exchange(bossFightQTEDuration, 0.0f), won);
}

// Stops what could still call back, then destroys what was built for the fight. The references are
// nulled afterwards, so a second call destroys nothing twice. Before the first Init there is no
// manager, hence the early return.
void BossFightController::CleanupScene() {
    currentState = State::None;
    appearing.Stop();
    qteTimer.Reset();
    // A step left pending here would otherwise be taken in the next run.
    blankScreenStep = nullptr;
    isBlankScreenDue = false;
    bossSaveState = nullptr;
    bossFightSaveState.reset();
    if (!bossCharacterManager) return;

    runnerController->isBossFightEndTransition = false;
    bossCharacterManager->DespawnBossWithCagedCharacter();
    if (powerItem) Destroy(powerItem.Get());
    if (environment) Destroy(&environment->GetObject());
    if (scene) Destroy(&scene->GetObject()); // the background goes with it
    if (inkFigures) Destroy(&inkFigures->GetObject());
    powerItem = nullptr;
    environment = nullptr;
    scene = nullptr;
    inkFigures = nullptr;
}

void BossFightController::Register() {
    using Self = BossFightController;
    Class<Self, Component>("BossFightController")
        .Field("BossFightScenePrefab", &Self::bossFightScenePrefab)
        .Field("InkFiguresPrefab", &Self::inkFiguresPrefab)
        .Field("IntroDelay", &Self::introDelay)
        .Field("FlybyDelay", &Self::flybyDelay)
        .Field("LandingAfterQTEAnimationDuration", &Self::landingAfterQTEAnimationDuration)
        .Field("LandingAfterQTEBlendDuration", &Self::landingAfterQTEBlendDuration);
}

}
