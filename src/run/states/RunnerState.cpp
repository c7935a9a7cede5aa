#include "run/states/RunnerState.h"

#include "animation/GameTimeManager.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "economy/ads/InterstitialState.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "engine/device/KeepAwake.h"
#include "engine/drawing/Window.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "news/VqMasterPopUpManager.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/record/RunnerAnalytics.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerManager.h"
#include "run/screens/GadgetSelectionData.h"
#include "run/screens/SaveMeData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/states/RunnerEntryData.h"
#include "run/track/WorldData.h"
#include "screens/buttons/UIManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/AchievementManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

class GameOverState;
class SaveMeState;
class GiveUpState;
class GadgetSelectionState;

using namespace Engine;

namespace {

using HeroAction = MainCharacterAnimationController::Action;

void PlayOnHero(const VqGameStateManager& game, HeroAction action) {
    game.characterManager->selectedCharacter->mainCharacterAnimationController->SetAnimationAction(action);
}

}

void RunnerState::OnLoad(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnLoad(previousState, std::move(entryData));
    VqGameStateManager& game = *gameStateManager;
    runnerUiController = &dynamic_cast<RunnerUIController&>(*uiController);
    runnerController = &dynamic_cast<RunnerController&>(*sceneController);
    runnerController->Init(game.runnerManager->GetActiveUniverse());
    runnerController->runnerUiController = runnerUiController;
    runnerController->gameAudioEventManager = game.gameAudioEventManager;
    runnerController->tokenEventManager = &game.liveOpsManager->GetSeasonalTokenEventManager();
    game.sceneControllerManager->PreLoadState(*game.Find<GadgetSelectionState>());
}

void RunnerState::OnUnload() {
    FirstError errors;
    if (runnerController && gameStateManager->inRunner) // something has led away from it
        errors.Try([&] { SettleRun(); });
    // The scene is unloaded before `OnExit`, and must not leave its input and relays behind.
    if (runnerController) errors.Try([&] { runnerController->OnExit(); });
    if (runnerController) errors.Try([&] { runnerController->prefabPoolManager->LeaveScene(); });
    gameStateManager->Find<GadgetSelectionState>()->OnUnload();
    BaseGameState::OnUnload();
    runnerController = nullptr;
    runnerUiController = nullptr;
    errors.Throw();
}

void RunnerState::OnEnter(BaseGameState* /*previousState*/, Value entryData) {
    KeepAwake(true);
    gameStateManager->uiManager->EnableUICamera();
    const bool isOnTrack = !runnerController->bossFightController->isQTESceneEnabled;
    gameStateManager->environmentShaderController->SetWorldCurvatureEnabled(isOnTrack, true);
    const auto entry = entryData.Record<RunnerEntryData>();
    if (!entry) throw InvalidCastError("The run state is entered with a RunnerEntryData");

    runnerController->isIntroTransition = entry->restart || entry->fromHome;
    runnerController->OnEnter();
    if (entry->afterCrash) {
        runnerController->OnSaveMe(runnerController->characterPathKinematics->currentCrashMode);
        ReportContinueRunEvents(*entry);
    } else if (entry->resume) {
        ResumeAfterPause();
    } else if (entry->afterGadgetSelection && entry->gadgetObtained) {
        runnerController->OnGadgetObtained(entry->selectedGadgetType, entry->firstGadgetShown, entry->displayedGadgets);
    } else if (entry->afterGadgetSelection) {
        ResumeWithoutGadget();
    } else {
        StartFreshRun(*entry);
    }
    RunnerEvents::onDropPodSpawned.Add(this, &RunnerState::OnDropSpawned);
}

void RunnerState::StartFreshRun(const RunnerEntryData& entry) {
    now = {};
    VqGameStateManager& game = *gameStateManager;
    const bool withIntro = entry.restart || entry.fromHome;
    if (withIntro) game.cameraFollowPlayer->fadeInFadeOutOfWhiteController->FadeOut(3, 0.1f);
    if (entry.restart) OnGameOverRestart();
    game.cameraFollowPlayer->ApplySettingsForGameState(GameStateMode::Runner);

    const auto record = game.runnerManager->PrepareDataForRun(entry.restart, false);
    runnerUiController->Init(record, *game.runnerManager, *runnerController, *game.specialEventsManager,
                             *runnerController->tokenEventManager, *game.uiManager);
    runnerController->StartRun(Zero, record,
                               {.withIntro = withIntro, .restart = entry.restart, .fromIntroStory = entry.introStory});
    game.runnerAnalytics->OnEnter(record);

    GameAudioEventManager& audio = *game.gameAudioEventManager;
    audio.worldMusic = record->currentWorld->music.introAudio;
    audio.worldRooftopMusic = nullptr;
    CharacterPathKinematics& hero = *runnerController->characterPathKinematics;
    audio.RegisterDelegates(hero.onFxCrashStarted, hero.onFxFallStarted);
    StartMusic();
    game.characterManager->selectedCharacter->characterController->EnableEffects();
    game.dmSpecialOfferManager->InitRunerTime();
}

void RunnerState::OnGameOverRestart() {
    gameStateManager->cameraFollowPlayer->SetAnimatedCameraMode({.startBlend = 3, .animationEnd = 4});
    PlayOnHero(*gameStateManager, HeroAction::GameoverToRunner);
}

void RunnerState::StartMusic() {
    if (Record().isBossFightActive)
        runnerController->SetMusicState(MusicState::BossMusic);
    else
        runnerController->SetMusicState(runnerController->inGadgetStage ? MusicState::Gadget : MusicState::Run);
}

void RunnerState::ResumeAfterPause() {
    runnerController->Resume(0);
    const Interludes& interludes = *runnerController->interludes;
    const BossFightController& boss = *runnerController->bossFightController;
    using Fight = BossFightController::State;
    const Fight fight = boss.CurrentState();
    // These have hidden the screen, and bring it back: a head start, a gadget's choice, a tap fight's way in and out.
    if (interludes.headStart.IsOn() || interludes.pod.IsOn() || fight == Fight::QTEIntroTransition ||
        fight == Fight::QTEExpired)
        return;
    using enum RunnerUIController::State;
    const bool isTapFight = boss.isQTESceneEnabled;
    runnerUiController->SetState(runnerController->inGadgetStage ? Gadget : isTapFight ? BossQTE : Runner, true);
}

void RunnerState::ResumeWithoutGadget() {
    PlayOnHero(*gameStateManager, HeroAction::Start);
    runnerController->interludes->pod.End(Interlude::Ending::CutShort);
}

void RunnerState::ReportContinueRunEvents(const RunnerEntryData& entry) {
    RunnerStateData& record = Record();
    ++(entry.afterVideo ? record.numOfSaveMeVideoViews : record.numOfSaveMePurchases);
    if (runnerController->inGadgetStage) ++record.gadgetInfo.numberOfSaveMe;
    RunnerAnalytics& analytics = *gameStateManager->runnerAnalytics;
    if (entry.savePrice < 0) analytics.AddContinueRunCurrencyEvent(record, entry.savePrice);
    analytics.AddAndSendContinueRunInfoEvent(record, entry.afterVideo);
}

void RunnerState::OnAction(GameAction gameAction, Value actionData) {
    if (runnerController->isIntroTransition) return;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
    case GameAction::Pause:
        OpenGamePauseDialog();
        break;
    case GameAction::GameOver:
        now.isSpecialEventOutro = false;
        TryToEndRun();
        break;
    case GameAction::SpecialEventGameOver:
        now.isSpecialEventOutro = true;
        runnerUiController->PlaySpecialEventGameOverSequence();
        break;
    case GameAction::HeadStart:
        if (runnerController->interludes->headStart.CanBegin() &&
            gameStateManager->runnerManager->TryConsumeHeadStartBoost())
            runnerController->interludes->headStart.Begin();
        break;
    case GameAction::GadgetSelection:
        if (!runnerController->interludes->pod.IsOn()) break; // a crash came first
        runnerUiController->SetState(RunnerUIController::State::NoUI);
        PlayOnHero(*gameStateManager, HeroAction::GadgetSelectionStart);
        break;
    case GameAction::GadgetSelectionTransition:
        TransitionToGadgetSelection();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

bool RunnerState::CanPause() const {
    return !runnerController->isIntroTransition && !now.isSpecialEventOutro &&
           !runnerController->isBossFightEndTransition;
}

void RunnerState::OpenGamePauseDialog() {
    if (!CanPause()) return;
    runnerController->Pause();
    now.isPauseDue = !gameStateManager->Open<GiveUpState>();
    // Without the dialog nothing would end the pause.
    if (now.isPauseDue) runnerController->Resume(0);
}

/// The hero would run on into the next obstacle. Everything else may go on behind another window.
void RunnerState::PauseWithoutKeys() {
    if (Window::HasKeys()) {
        hasPausedWithoutKeys = false;
    } else if (!hasPausedWithoutKeys && CanPause()) {
        hasPausedWithoutKeys = true;
        OpenGamePauseDialog();
    }
}

void RunnerState::TransitionToGadgetSelection() {
    RunnerController& runner = *runnerController;
    runner.characterPathKinematics->canMove = false;
    runner.interludes->pod.StartChoosing();
    const GadgetSelectionData selection{.activeLevelBlockBehaviour = runner.activeLevelBlockBehaviour,
                                        .runnerController = &runner,
                                        .characterController =
                                            gameStateManager->characterManager->selectedCharacter->characterController,
                                        .characterPathKinematics = runner.characterPathKinematics,
                                        .cameraFollowPlayer = runner.cameraFollowPlayer.Get(),
                                        .gadgetParentTransform = runner.characterController->rootJoint,
                                        .runType = Record().GetRunType()};
    gameStateManager->Open<GadgetSelectionState>(std::make_shared<GadgetSelectionData>(selection));
}

void RunnerState::OnUpdate() {
    BaseGameState::OnUpdate();
    if (Record().crashEnded) OnCrashEnded();
    gameStateManager->dmSpecialOfferManager->UpdateRunerTime();
    gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController->OnUpdate();
    if (gameStateManager->CurrentState() != this || gameStateManager->stateChanging) return;
    PauseWithoutKeys();
    if (now.isPauseDue) OpenGamePauseDialog();
}

void RunnerState::OnCrashEnded() {
    VqGameStateManager& game = *gameStateManager;
    runnerController->Pause();
    runnerController->crashInProgress = false;

    const auto goal = game.specialEventsManager->GetGoalOfThisRun();
    if (goal && goal->IsGoalDone()) { // nothing is left to run for
        game.FireAction(GameAction::GameOver);
        return;
    }

    const SaveMeConfig& step = Record().GetSaveMeConfig();
    const SaveMeData offer{.showWatchVideo = step.canShowVideo, .price = step.priceInTokens};
    const bool videoReady =
        offer.showWatchVideo && game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun);
    const bool mayGoOn = game.tutorialManager->IsBoxTutorialDone() || videoReady;
    if (!mayGoOn || !game.Open<SaveMeState>(std::make_shared<SaveMeData>(offer))) game.FireAction(GameAction::GameOver);
}

void RunnerState::TryToEndRun() {
    if (std::exchange(now.isOver, true)) return;
    FirstError errors;
    errors.Try([&] { SettleRun(); });
    errors.Try([&] { TryShowInterstitialOrGameOver(); });
    errors.Throw();
}

void RunnerState::SettleRun() {
    VqGameStateManager& game = *gameStateManager;
    RunnerStateData& record = Record();
    // There is no second try, so a step that fails must cost the player neither the winnings nor the way out.
    FirstError errors;
    errors.Try([&] { StopRun(); });
    errors.Try([&] { GameTimeManager::ResetAll(); }); // or hero and camera would stand still ever after
    errors.Try([&] { game.runnerManager->EndRun(); });
    errors.Try([&] { game.runnerAnalytics->OnExit(record); });
    errors.Try([&] { game.achievementManager->AfterRun(record.score); });
    errors.Try([&] { runnerController->onCleanUp(); });
    record.cameraFollowPlayer = game.cameraFollowPlayer.Get();
    errors.Throw();
}

void RunnerState::StopRun() {
    runnerController->SetMusicState(MusicState::StopAll);
    runnerController->EndRun();
    runnerUiController->OnEndRun();
    gameStateManager->characterManager->selectedCharacter->characterController->DisableEffects();
}

void RunnerState::TryShowInterstitialOrGameOver() {
    VqGameStateManager& game = *gameStateManager;
    game.CloseAllOverlyingStates();
    BaseGameState* next = game.Find<GameOverState>();
    const auto record = game.runnerManager->runnerStateData;
    if (game.masterPopUpManager->TryOpenInterstitialPopUp(next->Tag(), this))
        game.Of<InterstitialState>().SetNextState(next, record);
    else if (game.masterPopUpManager->TryOpenTryOpenAntiAddictionPopUp(next->Tag(), this))
        game.Of<DMAntiAddictionDialogState>().SetNextState(next, record);
    else
        ChangeState(next, record);
}

void RunnerState::OnExit(BaseGameState* nextState, Value exitData) {
    BaseGameState::OnExit(nextState, std::move(exitData));
    KeepAwake(false);
    if (runnerController) runnerController->OnExit();
    const bool covered = nextState && nextState->data->isFullscreen;
    if (runnerUiController && (covered || Is<SaveMeState>(nextState))) runnerUiController->OnExit(covered);
    RunnerEvents::onDropPodSpawned.Remove(this, &RunnerState::OnDropSpawned);
}

void RunnerState::OnAppPause() {
    BaseGameState::OnAppPause();
    PauseWhenPossible();
    OpenGamePauseDialog();
}

void RunnerState::OnDropSpawned() {
    ++Record().gadgetPodsSpawned;
    const TutorialManager& tutorials = *gameStateManager->tutorialManager;
    if (tutorials.IsGadgetSelectionTutorialDone()) return;
    const TutorialStage stage = tutorials.IsFirstGadgetCollectTutorialDone()
                                    ? TutorialStage::GadgetScrollTutorial
                                    : TutorialStage::FirstGadgetPickedUpTutorial;
    for (const TutorialState state : {TutorialState::Show, TutorialState::Complete})
        gameStateManager->bqTracker->AddBQEventTutorialStep(stage, state, 1, "gadget-spawn");
}

RunnerStateData& RunnerState::Record() const { return *gameStateManager->runnerManager->runnerStateData; }

}
