/*
 * Runs the screen after a run: it settles what the run brought, shows the result, offers a video
 * and leads on to home, the builder, the boxes or another run. OnLoad finds the controllers, and
 * OnEnter then splits by its data: a run's record goes through EnterAfterRun, a return from
 * another state through EnterAgain. The result waits for the hero's animation, whose events call
 * OnShowUI and OnShowBox. OnUpdate keeps the timers and opens what was put off, and OnAction picks
 * the way on. These steps share their progress through now, where a flag set in one is often
 * consumed in another.
 */
#include "hub/game_over/GameOverState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/videos/RewardVideoManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/environment/SkyVeil.h"
#include "engine/content/Content.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/missions/ClaimMission.h"
#include "events/missions/EventsState.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/game_over/GameOverController.h"
#include "hub/game_over/GameOverTutorialController.h"
#include "hub/game_over/GameOverUIController.h"
#include "hub/home/HomeState.h"
#include "kinds/GoalState.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/record/RunnerAnalytics.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "run/states/RunnerEntryData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik::Velmora {

class ScoreEventGameOverClaimRewardsState;
class RouletteState;
class RunnerState;
class VideoState;

using namespace Engine;

static constexpr int VideoSequence = 1; // analytics count the offers of a visit, and there is one

// The scene and interface controllers must already be there and of these types, as a failed cast
// of a reference throws. Without a run's record ShowPlaceOf gets null. Init puts the tutorial back
// to its start, so the first OnEnter after a load counts as its first entry.
void GameOverState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, data);
    VqGameStateManager& game = *gameStateManager;
    gameOverController = &dynamic_cast<GameOverController&>(*sceneController);
    gameOverController->ShowPlaceOf(data.Record<RunnerStateData>().get());
    gameOverUIController = &dynamic_cast<GameOverUIController&>(*uiController);
    tutorialController = gameOverUIController->tutorialController;
    tutorialController->Init(*game.tutorialManager, *game.bqTracker,
                             game.builderManager->StateLogic().MustUnlockWorld());
}

// Entering

void GameOverState::OnEnter(BaseGameState* previousState, Value data) {
    VqGameStateManager& game = *gameStateManager;
    game.uiManager->EnableUICamera();
    const bool isSpecialEvent = game.specialEventsManager->isPlayerInSpecialEventRunner;
    ChangeShadowForCharacter(isSpecialEvent);
    game.environmentShaderController->ApplyLightSettings(NoRotation);
    game.environmentShaderController->SetWorldCurvatureEnabled(false, true);

    // Only a run's record may lead to EnterAfterRun, since that spends raccoons and credits score.
    // Without one the screen keeps the runnerData it has.
    if (auto record = data.Record<RunnerStateData>())
        EnterAfterRun(std::move(record), isSpecialEvent);
    else
        EnterAgain(previousState);
    SetNotificationLabels();
    // runnerData can be null when no record came now or before; that counts as no test run.
    const bool isTestRun = now->runnerData && now->runnerData->isTestRun;
    if (!isSpecialEvent && !isTestRun && !game.boxesManager->HasGadgetBox()) tutorialController->TryShowTutorial();

    CharacterInstance& hero = *game.characterManager->selectedCharacter;
    // The old character's events must be let go before the reference is overwritten, or this state
    // could no longer remove itself from them.
    StopListeningToCharacter();
    characterEvents = hero.characterAnimationEvents;
    characterEvents->onShowUI.Add(this, &GameOverState::OnShowUI);
    characterEvents->onShowBox.Add(this, &GameOverState::OnShowBox);
    // The goal is fetched only when data came along. Otherwise the stored one stays, and the
    // choice of the way further down depends on it.
    if (isSpecialEvent && !data.IsNone())
        now->specialEventGoalState = game.specialEventsManager->GetCurrentRunningGoal();
    // Init gets the offer as last stored, and RefreshVideoOffer brings it up to date afterwards.
    // In the other order a changed offer would call PlayIntroAnim before the controller has its
    // hero.
    gameOverController->Init(&hero, now->isRandomVideoRewardShown,
                             now->specialEventGoalState && !now->specialEventGoalState->IsGoalDone());
    RefreshVideoOffer();

    // A stored goal without the flag is a mission already settled, such as one whose reward was
    // claimed, so home opens instead of the result.
    if (isSpecialEvent)
        EnterAfterMission(!data.IsNone());
    else if (now->specialEventGoalState)
        game.Open<HomeState>(std::make_shared<HomeStateData>());
    CheckForRewards();
}

// The shadow's colour comes from a fixed world, index 2 for a mission and 0 for other runs,
// whatever world was played. Both worlds must exist, as the result is used unchecked.
void GameOverState::ChangeShadowForCharacter(bool isSpecialEvent) {
    VqGameStateManager& game = *gameStateManager;
    const Colour shadow = game.universeData->GetWorldByIndex(isSpecialEvent ? 2 : 0)->environmentConfig.shadowColor;
    game.environmentShaderController->SetCustomShadowColor({shadow.r, shadow.g, shadow.b, shadow.a});
    game.environmentShaderController->SetCustomDunmarShadowParams({0, 0, 0, -0.1f});
    game.characterManager->selectedCharacter->characterController->ChangeShadowRenderQueue(true);
}

void GameOverState::EnterAfterRun(std::shared_ptr<RunnerStateData> record, bool isSpecialEvent) {
    VqGameStateManager& game = *gameStateManager;
    now->runnerData = std::move(record);
    const TutorialManager& tutorials = *game.tutorialManager;
    // True between the end of the running tutorial and the first box. It is worked out before
    // UpdateRaccoonBalance, which marks that box as picked up.
    const bool showTutorialBox =
        tutorials.IsRunningTutorialDone() && !tutorials.IsTutorialDone(TutorialStage::TutorialBoxPickedUp);
    // The interface is given the raccoon balance as it stands before UpdateRaccoonBalance takes
    // from it.
    gameOverUIController->Init(now->runnerData, game.currencyManager->Balance("raccoons"), *game.boxesManager,
                               *game.currencyManager, showTutorialBox, *gameOverController, !isSpecialEvent,
                               *game.uiManager);
    // Arms OnShowUI: the result appears when the hero's animation asks for it.
    now->playUiSequence = true;
    UpdateRaccoonBalance(showTutorialBox);
    game.cameraFollowPlayer->camera->SetEnabled(false);

    game.liveOpsManager->GetScoreEventManager().CreditOwedScore();
    if (now->runnerData->isHighScoreReached) game.runnerAnalytics->AddHighscoreEvent(*now->runnerData);
}

/// Whatever he comes back from has covered the screen and ended its timeline: the result stands as at its end. Only
/// after the wheel it is counted again.
void GameOverState::EnterAgain(const BaseGameState* previousState) {
    if (Is<RouletteState>(previousState)) return ShowUI();
    if (now->playUiSequence) return; // the hero still brings it
    gameOverUIController->SkipDialogSequence();
    if (now->runnerData && now->runnerData->isHighScoreReached) gameOverUIController->ReshowHighScore();
}

void GameOverState::EnterAfterMission(bool hasData) {
    VqGameStateManager& game = *gameStateManager;
    SpecialEventsManager& missions = *game.specialEventsManager;
    game.cameraFollowPlayer->fadeInFadeOutOfWhiteController->FadeOutInstant();
    if (!hasData) {
        missions.isPlayerInSpecialEventRunner = false;
        tutorialController->TryStopTutorial();
        game.CloseAllAndOpen<EventsState>();
        return;
    }
    // Reading the progress also sets it to 0, so the same run can't report it twice. This needs
    // runnerData, which EnterAfterRun must have stored by now.
    const int progress = std::exchange(now->runnerData->cumulativeSpecialEventProgressThisRun, 0);
    missions.SendSpecialEventBqEvent(SpecialEventBqType::Progress, now->specialEventGoalState.get(), "", progress);
    missions.SendSpecialEventBqEvent(SpecialEventBqType::Show, now->specialEventGoalState.get(), Tag(), 0);
    missions.SaveToPrefs(true);
}

void GameOverState::UpdateRaccoonBalance(bool isFirstBox) {
    VqGameStateManager& game = *gameStateManager;
    VqCurrencyManager& currencies = *game.currencyManager;
    const int raccoons = currencies.Balance("raccoons");
    const int perBox = game.boxesManager->RaccoonsPerBox();
    const int firstBoxes = raccoons > 0 ? 1 : 2;
    // With 100 raccoons per box, 250 give 2 boxes, take 200 and leave 50. As a first box the same
    // 250 would give 1 box and all be taken, while 0 give 2 boxes and take nothing. Outside the
    // first box perBox must not be 0, as it divides.
    const int boxes = isFirstBox ? firstBoxes : raccoons / perBox;
    const int taken = isFirstBox ? raccoons : boxes * perBox;

    // The guard lives to the end of the method, so the taking, the boxes and the tutorial step all
    // fall within its scope.
    const UserPrefs::OneSave oneSave;
    // A first box for a player without raccoons takes nothing, and then no change is reported
    // either.
    if (taken > 0) {
        currencies.Take({.currency = "raccoons", .amount = taken, .writes = false});
        // Reported after the taking, so the balance is what remains: for 250 raccoons at 100 per
        // box, a change of -200 and a balance of 50.
        game.runnerAnalytics->AddRunCurrencyChanged("raccoons", -taken, currencies.Balance("raccoons"),
                                                    *now->runnerData, "");
    }
    if (boxes > 0) {
        game.boxesManager->GiveRaccoonBoxes(boxes, "run");
        game.runnerAnalytics->AddRunCurrencyChanged("raccoons-box", boxes, currencies.Balance("raccoons-box"),
                                                    *now->runnerData, "");
    }
    tutorialController->TryFinishTutorialDidPickupTutorialBox(); // last, since it uploads the player's game
}

void GameOverState::SetNotificationLabels() {
    const TutorialManager& tutorials = *gameStateManager->tutorialManager;
    BuilderManager& builder = *gameStateManager->builderManager;
    // A world to unlock sets the marker only until its tutorial is done; after that only an
    // upgrade the player can buy does.
    const bool mustLearnToUnlock =
        builder.StateLogic().MustUnlockWorld() && !tutorials.IsBuilderWorldUnlockTutorialDone();
    gameOverUIController->SetNotificationsMarkers(
        tutorials.IsBuilderTutorialDone() && (builder.IsBuilderUpgradeAvailableForPurchase() || mustLearnToUnlock));
}

// While it shows

void GameOverState::OnShowUI() {
    // The flag is cleared as it is read, so a second event from the animation doesn't start the
    // result again.
    if (std::exchange(now->playUiSequence, false)) ShowUI();
}

void GameOverState::ShowUI() {
    gameOverUIController->ShowUI(now->runnerData && now->runnerData->RaccoonsCollectedAndCredited() > 0);
}

void GameOverState::OnShowBox() { gameOverController->TryToShowVideoBox(); }

void GameOverState::OnUpdate() {
    constexpr float VideoRefreshSeconds = 3;
    BaseGameState::OnUpdate();
    const float step = Clock::FrameStep();
    gameStateManager->characterManager->OnUpdate(step);
    now->timeSinceVideoRefresh += step;
    // With frames of 0.02 seconds the timer goes from 2.99 to 3.01, refreshes and starts again
    // from 0; the 0.01 too much is dropped, not carried over.
    if (now->timeSinceVideoRefresh >= VideoRefreshSeconds) RefreshVideoOffer();
    now->assetUnloadTime += step;
    if (now->assetUnloadTime >= AssetUnloadDelay) UnloadAssetsIfNeeded();
    // Set by CanDisplayScoreEventClaimReward and cleared before opening, so that one request opens
    // one pop-up.
    if (std::exchange(now->hasToTransitionToScoreEventScreen, false))
        gameStateManager->Open<ScoreEventGameOverClaimRewardsState>();
    CheckForRewards();
    gameOverController->fadeInFadeOutController->OnUpdate(); // last, since its end starts the next run
}

void GameOverState::RefreshVideoOffer() {
    VqGameStateManager& game = *gameStateManager;
    now->timeSinceVideoRefresh = 0;
    const bool isPossible = game.rewardVideoManager->CanShowVideo() && game.tutorialManager->IsBoxTutorialDone();
    // The exchange stores the new answer and yields the old one. Only a change touches the
    // interface and the hero, or his entrance would start over at each refresh.
    if (std::exchange(now->isRandomVideoRewardShown, isPossible) != isPossible) {
        // Reported only when the offer turns from impossible to possible, so a refresh every 3
        // seconds doesn't count it again.
        if (isPossible) game.bqTracker->AddVideoOfferObjectShownEvent(VideoFlow::RandomReward, VideoSequence);
        gameOverUIController->UpdateVideoOfferUi(isPossible);
        gameOverController->PlayIntroAnim(isPossible);
        if (!isPossible) gameOverController->HideVideoBox();
    }
    // Done at each refresh and not just on a change, so the box can follow the token event while
    // the offer stands.
    if (isPossible) gameOverController->SetVideoBoxToken(game.liveOpsManager->GetSeasonalTokenEventManager());
}

void GameOverState::CheckForRewards() {
    VqGameStateManager& game = *gameStateManager;
    // This is asked in each frame, so it must hold back while another state is current or the fade
    // to the next run is under way.
    if (game.CurrentState() != this || now->isTransitioningToRunner || !game.tutorialManager->IsBuilderTutorialDone())
        return;
    ShowNextReward(*this);
}

// True means that the caller has to give up its own way, since OnUpdate will open the pop-up.
bool GameOverState::CanDisplayScoreEventClaimReward() {
    ScoreEventManager& scoreEvent = gameStateManager->liveOpsManager->GetScoreEventManager();
    if (!scoreEvent.IsActive() || !scoreEvent.CanSomethingNewBeClaimedInGameOver()) return false;
    now->hasToTransitionToScoreEventScreen = true;
    return true;
}

void GameOverState::UnloadAssetsIfNeeded() {
    // The flag lets the unloading be asked for once, though OnUpdate calls this in each frame
    // after the delay.
    if (!std::exchange(now->assetsUnloaded, true)) Content::UnloadUnusedSoon();
}

// The ways on

void GameOverState::OnAction(GameAction gameAction, Value data) {
    if (now->isTransitioningToRunner) return;
    tutorialController->OnStateAction();
    // The cases only choose a method, so that the check for a score reward stands once, ahead of
    // all of them. Actions left to the base class skip that check.
    void (GameOverState::*way)() = nullptr;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        way = &GameOverState::GoHome;
        break;
    case GameAction::Builder:
        way = &GameOverState::GoToBuilder;
        break;
    case GameAction::BountyBoxes:
        way = &GameOverState::GoToBoxes;
        break;
    case GameAction::Restart:
        way = &GameOverState::Restart;
        break;
    case GameAction::Claim:
        way = &GameOverState::ClaimMissionReward;
        break;
    case GameAction::WatchVideo:
        // A press that arrives while another state is current must not start a video.
        if (gameStateManager->CurrentState() != this) return;
        way = &GameOverState::WatchVideo;
        break;
    default:
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
    // The score reward goes first. The chosen way is dropped, not put off, so the player has to
    // choose again afterwards.
    if (!CanDisplayScoreEventClaimReward()) (this->*way)();
}

void GameOverState::GoHome() {
    gameStateManager->specialEventsManager->isPlayerInSpecialEventRunner = false;
    tutorialController->TryStopTutorial();
    gameStateManager->Open<HomeState>(std::make_shared<HomeStateData>());
}

void GameOverState::GoToBuilder() {
    int tutorialStep = 0;
    // Home gets 0 outside the world unlock tutorial, 1 if its hand was already shown and 2 if the
    // player pressed before that.
    if (tutorialController->IsBuilderWorldUnlockTutorial())
        tutorialStep = tutorialController->TutorialHandShown() ? 1 : 2;
    gameStateManager->Open<HomeState>(
        std::make_shared<HomeStateData>(HomeStateData{HomeStateScenario::GoDirectlyToBuilder, tutorialStep}));
}

void GameOverState::GoToBoxes() {
    tutorialController->OnBountyBoxesClicked();
    // HomeState has to be looked up before CloseAllAndOpen closes the states.
    auto boxes = BountyBoxesStateData::Entrance(gameStateManager->Find<HomeState>());
    boxes->returnStateData = std::make_shared<HomeStateData>();
    gameStateManager->CloseAllAndOpen<BountyBoxesState>(boxes);
}

void GameOverState::WatchVideo() {
    gameOverUIController->EnableHighScoreChild(false);
    wheelVideo.WatchForSpin(gameOverController->isDMRouletteBox, {this, &GameOverState::VideoClipCompletionCallback});
}

// This only reports how the video ended; whatever isn't completed counts as FAIL.
void GameOverState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    const VideoEventType type = adData.IsCompleted() ? VideoEventType::COMPLETE : VideoEventType::FAIL;
    gameStateManager->bqTracker->ReportVideoOfferEvent(VideoFlow::RandomReward, type, adData, VideoSequence, Tag());
}

void GameOverState::ClaimMissionReward() {
    VqGameStateManager& game = *gameStateManager;
    SpecialEventsManager& missions = *game.specialEventsManager;
    const std::shared_ptr<GoalState> goal = missions.GetCurrentRunningGoal();
    // The goal is asked for anew, and a press without a finished goal changes nothing.
    if (!goal || !goal->IsGoalDone()) return;
    gameOverUIController->EnableSpecialEventPanel(false);
    if (const auto box = ClaimMission(game, *goal, Tag())) game.Open<BoxesRewardState>(box);
    // The goal stays stored although the flag goes, and that pair is what OnEnter looks for on the
    // way back.
    missions.isPlayerInSpecialEventRunner = false;
}

void GameOverState::Restart() {
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    const auto& goal = now->specialEventGoalState;
    // Checked before the interface is hidden and actions are blocked, so this way out has nothing
    // to undo.
    if (missions.isPlayerInSpecialEventRunner && goal && !missions.CanStart(*goal)) {
        missions.isPlayerInSpecialEventRunner = false;
        gameStateManager->CloseAllAndOpen<EventsState>(); // its event has ended meanwhile
        return;
    }
    // From here to OnRestartFaded, OnAction ignores input and CheckForRewards opens nothing, so
    // neither can lead elsewhere during the fade.
    now->isTransitioningToRunner = true;
    gameOverUIController->HideUI();
    FadeInFadeOutController& fade = *gameOverController->fadeInFadeOutController;
    // A world without a look skips the announcement, and the fade runs all the same.
    if (WorldLook* look = gameStateManager->runnerManager->WorldOfNextRun()->environmentConfig.look)
        fade.GetComponent<SkyVeil>()->Announce(*look);
    fade.FadeIn(2, 0, {this, &GameOverState::OnRestartFaded});
}

void GameOverState::OnRestartFaded() {
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    if (missions.isPlayerInSpecialEventRunner && now->specialEventGoalState) {
        // The attempt is counted and the progress reset before the save, so that both are in place
        // when it happens. A counter at its highest value stays there instead of overflowing.
        now->specialEventGoalState->goalAttemptSeqNum =
            Engine::SaturatedSum(now->specialEventGoalState->goalAttemptSeqNum, 1);
        missions.TryResetRunningGoalProgress(now->specialEventGoalState.get());
        missions.SaveToPrefs(true);
        missions.SendSpecialEventBqEvent(SpecialEventBqType::Click, now->specialEventGoalState.get(), Tag(), 0);
    }
    // Left set, the flag would make OnAction ignore each press for as long as this progress is in
    // use.
    now->isTransitioningToRunner = false;
    gameStateManager->Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.restart = true}));
}

// Leaving

void GameOverState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    StopListeningToCharacter();
    game.characterManager->SetCharacterActive(*game.characterManager->selectedCharacter, true);
    tutorialController->TryStopTutorial();
    // EnterAfterRun switched this camera off, and a run needs it back. Home gets neither the
    // camera nor the default environment from here.
    if (Is<RunnerState>(nextState))
        game.cameraFollowPlayer->camera->SetEnabled(true);
    else if (!Is<HomeState>(nextState))
        game.environmentShaderController->ApplyDefaultEnvironmentConfig(true);
    gameOverUIController->DeInit();
    wheelVideo.OnExit(nextState);

    // A video only lies over the result for a while, so the scene stays as it is and the game
    // isn't saved. DeInit above runs even then.
    if (!Is<VideoState>(nextState)) {
        gameOverUIController->OnExit();
        // The scene's OnExit would end the loan of the hero, and he would be missing from the
        // picture behind the pop-up.
        const bool staysInView = isVisible && uiController; // behind a pop-up
        if (!staysInView) gameOverController->OnExit();
        game.userManager->SaveStateOnGameOverExit();
    }
    // Serves a visit shorter than AssetUnloadDelay; after a longer one the flag is set and nothing
    // happens.
    UnloadAssetsIfNeeded();
}

// Both OnEnter and OnExit call this, so it must bear being called with nothing to remove. Each
// event added in OnEnter needs its counterpart here.
void GameOverState::StopListeningToCharacter() {
    if (!characterEvents) return;
    characterEvents->onShowUI.Remove(this, &GameOverState::OnShowUI);
    characterEvents->onShowBox.Remove(this, &GameOverState::OnShowBox);
    characterEvents = nullptr;
}

}
