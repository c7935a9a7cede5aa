/*
 * Prepares the result screen of a run, hands it to timelines and lets the player skip them. Init
 * takes one of two paths: after a mission it sets up the special event screen and returns, leaving
 * the run's data unset; otherwise it stores the run's record and sets each text and bar to where
 * its count begins. ShowUI then starts the dialog timeline, whose calls, bound in Register, run
 * the counting methods. SkipDialogSequence stops that work and writes the end values. OnExit drops
 * the offset callback and the routines, and the frame methods keep the hero and the video offer in
 * step with the panel.
 */
#include "hub/game_over/GameOverUIController.h"

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesLabelController.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/partner/skins/DMGameOverCurrencySkin.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/purchases/PurchaseHelper.h"
#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/animation/Timeline.h"
#include "engine/content/Content.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/game_over/GameOverController.h"
#include "hub/game_over/GameOverTutorialController.h"
#include "hub/game_over/SpecialEventsUiController.h"
#include "hub/home/HomeState.h"
#include "kinds/GoalState.h"
#include "run/record/RunnerStateData.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/fitting/UiAspectRatioFitter.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GameOverUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    VqGameStateManager& game = *gameStateManager;
    buttonClose->RegisterClick(game, GameAction::Close);
    specialEventButtonClose->RegisterClick(game, GameAction::Close);
    buttonBuilder->RegisterClick(game, GameAction::Builder, ToBuilderScenario::StartTransitionToCurrentWorld);
    buttonRestart->RegisterClick(game, GameAction::Restart);
    specialEventRestart->RegisterClick(game, GameAction::Restart);
    buttonBoxes->RegisterClick(game, GameAction::BountyBoxes);
    specialEventClaim->RegisterClick(game, GameAction::Claim);
    randomVideoReward->RegisterClick(game, GameAction::WatchVideo);
    // The video offer starts hidden and stays so until UpdateVideoOfferUi is called with true.
    UpdateVideoOfferUi(false);
}

// The order of steps matters. The manager, stage and currency panel are needed on both paths, so
// they come before the mission check. The run's record, the box size and the earlier balance must
// be set before InitScoreEvent and InitTexts, which draw from them.
void GameOverUIController::Init(std::shared_ptr<RunnerStateData> data, int raccoonBalance, BoxesManager& boxes,
                                VqCurrencyManager& currencyManager, bool showTutorialBox, GameOverController& stage,
                                bool shouldFitCharacter, UIManager& manager) {
    VqGameStateManager& game = *gameStateManager;
    uiManager = &manager;
    gameOverController = &stage;
    currencyUIController->Init(currencyManager, manager);
    seProgressBarFinished = false;
    raccoonsProgressBarFinished = false;
    gameOverMusic.Play();
    // A change of screen offset moves the panels, so the hero is fitted again each time. The
    // callback uses gameOverController, which is therefore set above.
    screenOffsetAdjuster->onOffsetChanged = {this, &GameOverUIController::FitCharacterInUI};
    // The first fit is put off to OnLateUpdate, which calls FitCharacterInUI once and thereby
    // clears the flag.
    fitCharacter = shouldFitCharacter;
    // A mission's result needs neither boxes nor score event, so runnerData is not set on this
    // path. ShowUI, OnUpdate and SkipDialogSequence test it for null to tell the two cases apart.
    if (game.specialEventsManager->isPlayerInSpecialEventRunner) {
        game.specialEventsManager->SetGoalHighScore();
        return UpdateSpecialEventUi(true);
    }

    runnerData = std::move(data);
    boxesManager = &boxes;
    scoreEventManager = &game.liveOpsManager->GetScoreEventManager();
    shouldShowTutorialBoxTutorial = showTutorialBox;
    // The tutorial box takes exactly what the player has: with a balance of 30 the bar runs to 30.
    // A balance of 0 falls back to the normal size, because ShowRaccoons divides by this number.
    raccoonsPerBox = showTutorialBox && raccoonBalance > 0 ? raccoonBalance : boxes.RaccoonsPerBox();
    // The balance already includes this run, so the bar has to start from what was there before.
    // With a balance of 130 and 50 from the run it starts at 80; the lower bound of 0 covers a
    // balance smaller than the run's gain.
    previousRaccoonBalance = std::max(raccoonBalance - runnerData->RaccoonsCollectedAndCredited(), 0);
    InitScoreEvent();
    InitTexts();

    for (auto& lightning : {goButtonLightning, goButtonLightningIdle})
        if (lightning) lightning->SetActive(game.builderManager->IsBossFight());
    boxesLabelController->Init(boxes, currencyManager, game);
    boxesLabelController->UpdateLabel();
    for (auto& fitter : aspectRatioFitters) fitter->Init();

    // The tutorial box takes precedence over a high score, as it does in TryToShowHighScore.
    highScorePanel->SetActive(runnerData->isHighScoreReached && !showTutorialBox);
    for (auto& part :
         {highScoreAnimatedGO, currenciesAnimatedParent, raccoonsProgressBarAnimatedParent, scorePanelAnimatedParent})
        part->SetActive(false);
    // Comes last because it needs runnerData and boxesManager, and hangs its panel under
    // currenciesAnimatedParent.
    if (game.dmSkinPartManager->isOpenSkinPart) InitSkinParts();
}

void GameOverUIController::InitScoreEvent() {
    const bool isActive = scoreEventManager->IsActive();
    const bool isDoubled = runnerData->isDoubleScoreActive;
    multiplierGO->SetActive(isDoubled);
    // Stays -1 without a running event, which hides the bar below in the same way as when all
    // milestones are reached.
    currentMilestoneIndex = isActive ? scoreEventManager->GetCurrentMilestoneIndex() : -1;
    milestoneProgressBarGO->SetActive(currentMilestoneIndex >= 0);
    // Sprite 0 is for a plain score and sprite 1 for a doubled one, so the list needs both entries
    // whenever the image is set.
    if (scoreBackgroundImage) scoreBackgroundImage->SetSprite(scoreBackgroundSprites[isDoubled ? 1 : 0]);
    if (!isActive) return;

    startMilestoneScore = scoreEventManager->GetCurrentMilestoneScoreProgress();
    currentMilestoneGoal = scoreEventManager->GetCurrentMilestoneTotalScore();
    // The bar opens at the progress made before this run: 30 of a goal of 120 gives 0.25. A goal
    // of 0 or less shows an empty bar instead of being divided by.
    ShowScoreEventProgress(currentMilestoneGoal > 0 ? startMilestoneScore / currentMilestoneGoal : 0);
    // The index counts from 0 and the label from 1.
    milestoneNumberText->SetText(std::to_string(currentMilestoneIndex + 1));
}

// Score, coins and tokens start at 0 because they are counted up. The raccoons start at the run's
// total, because StartRaccoonCount takes them down to 0 while the bar fills from the earlier
// balance.
void GameOverUIController::InitTexts() {
    scoreTextController->SetValue(0, true);
    ShowRaccoons(static_cast<float>(previousRaccoonBalance));
    currencyUIController->TryEnableSeasonalTokensPanel(runnerData->isSeasonalTokenEventActive);
    currencyUIController->UpdateSeasonalTokensBalance(0);
    currencyUIController->UpdateRaccoonBalance(runnerData->RaccoonsCollectedAndCredited());
    currencyUIController->UpdateCoinBalance(0);
    // The figures are those of the run: they must not follow the balances, which change when raccoons become boxes.
    currencyUIController->DeInit();
}

// Credits the skin parts for a raccoon box at once, and leaves their display for later. The amount
// waits in skinPartsOfBox until ShowSkinPartsOfBox adds it to the visible balance, so skipping the
// animation does not lose the reward.
void GameOverUIController::InitSkinParts() {
    VqGameStateManager& game = *gameStateManager;
    DMSkinPartManager& skinParts = *game.dmSkinPartManager;
    const TutorialManager& tutorials = *game.tutorialManager;
    if (!tutorials.IsRunningTutorialDone()) return;
    const bool isDue = tutorials.IsBoxesIntroTutorialDone() && skinParts.CheckIsCanFirstRcnBoxReward();
    skinPartsOfBox = 0;
    // The balance still holds the raccoons that are about to go into a box, so reaching the box
    // size here means that the bar will fill at least once.
    if (isDue && game.currencyManager->RaccoonBalance() >= boxesManager->RaccoonsPerBox()) {
        const UserPrefs::OneSave oneSave;
        skinParts.SetFirstRcnBoxRewardedTime();
        game.purchaseHelper->GiveEarnedSkinPart(skinParts.firstRcnBoxRewardAmount, "first-raccoonbox", "", true);
        skinPartsOfBox = skinParts.firstRcnBoxRewardAmount;
        UserPrefs::Save();
    }
    // Until the builder tutorial is done, parts may be credited above but no panel is made for
    // them.
    if (!tutorials.IsBuilderTutorialDone()) return;
    // Starts without the box's parts, so that the number can rise when they land.
    newSkinBalance = runnerData->skinPartAlreadyCredited;
    isRewardSkinPart = isDue;
    InitSkinPage();
}

void GameOverUIController::InitSkinPage() {
    const auto* panel = Content::Load<DMGameOverCurrencySkin>("SkinPart/pnl_GameOverCurrencySkin");
    // Without the prefab, currencySkinPanel is not set here. The methods that use it later check
    // it first, and a full bar then goes straight to the box reward.
    if (!panel) return;
    currencySkinPanel = &Instantiate(*panel, &currenciesAnimatedParent->GetTransform());
    gameStateManager->dmSkinPartManager->isCanPopLookState = true;
    gameStateManager->dmSkinPartManager->shopIconState = true;
    // The flight needs the place of the box reward, so it is set up just for a due reward.
    if (isRewardSkinPart) currencySkinPanel->SetSkinPartFly(boxRewardSequence->GetTransform());
    currencySkinPanel->SetNewBalance(newSkinBalance);
}

void GameOverUIController::DeInit() { currencyUIController->DeInit(); }

void GameOverUIController::OnExit() {
    // The callback points to this controller, so it is removed before the screen is left; a later
    // offset change would otherwise still scale the hero.
    screenOffsetAdjuster->onOffsetChanged = nullptr;
    highScoreVfxPanel->SetActive(false);
    StopRoutines();
}

// Stops the fills, the shaking number and the counts wherever they are. Displays keep their last
// intermediate value, so a caller that stays on the screen has to write the final ones, as
// SkipDialogSequence does.
void GameOverUIController::StopRoutines() {
    raccoonsBarRoutine.Stop();
    scoreEventBarRoutine.Stop();
    numberShakeRoutine.Stop();
    for (RoutineHandle& count : countRoutines) count.Stop();
    // Each count that starts adds a handle, so the finished and stopped ones are dropped here.
    countRoutines.clear();
}

// What the state asks for

void GameOverUIController::ShowUI(bool anyRaccoons) {
    if (!runnerData) return;
    raccoonsCurrencyGO->SetActive(anyRaccoons);
    boxesLabelController->CountAnew(); // behind the wheel
    dialogUISequence->Play();
}

void GameOverUIController::HideUI() { outroUISequence->Play(); }

void GameOverUIController::SkipDialogSequence() {
    // Must come first. SetFinalTextValues leaves the raccoons' bar alone while its routine runs,
    // and a running count would overwrite the final number in the next frame.
    StopRoutines();
    for (auto& timeline : {dialogUISequence, afterHighscoreSequence, raccoonsBoxWhiteSequence})
        TimelinePlayerExtensions::StopAtEnd(*timeline);
    if (!runnerData) return;
    // This timeline is played for a reached high score alone, so there is nothing to end
    // otherwise.
    if (runnerData->isHighScoreReached) TimelinePlayerExtensions::StopAtEnd(*highscoreSequence);
    // Ends the flight before SetFinalTextValues adds the parts that were still on their way.
    if (currencySkinPanel) currencySkinPanel->EndFlight();
    SetFinalTextValues();
    boxesLabelController->UpdateBoxCount();
    boxesLabelController->UpdateLabel();
    ShowFinalScoreEventProgress();
    highScoreAnimatedGO->SetActive(runnerData->isHighScoreReached);
}

void GameOverUIController::UpdateVideoOfferUi(bool enabled) { randomVideoReward->GetObject().SetActive(enabled); }

// Swaps the normal screen for the mission's and fills it from the current goal. It needs uiManager
// for the sprites, so Init has to run first. Without a goal both screens stay as they are.
void GameOverUIController::UpdateSpecialEventUi(bool activatePanel) {
    const auto goal = gameStateManager->specialEventsManager->GetCurrentRunningGoal();
    if (!goal) return;
    defaultGameOverScreen->SetActive(false);
    specialEventGameOverScreen->SetActive(true);
    specialEventsUiController->Init(*goal, uiManager->GetSpriteForRewardType(goal->rewardType),
                                    uiManager->GetSeasonalTokenSprite(), activatePanel);
}

void GameOverUIController::EnableSpecialEventPanel(bool enable) {
    specialEventsUiController->EnablePanelContentSE(enable);
}

// Each frame

void GameOverUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    // The label is set up in Init only for a normal run, which is what runnerData tells here.
    if (runnerData) boxesLabelController->UpdateTimer();
}

// Hands the stage the panel's place on every late update, after the base class has done its own,
// so that the hero and the video offer follow the panel while it moves.
void GameOverUIController::OnLateUpdate() {
    OffsetedUIController::OnLateUpdate();
    if (fitCharacter) FitCharacterInUI();
    // There is no stage before Init. The fit above needs no such check, since its flag is set in
    // Init after the controller.
    if (!gameOverController) return;
    const Rectangle& screen = *GetComponent<Rectangle>();
    // The world position is turned into the screen's own space, and the rectangle's lower edge is
    // then subtracted to get a height above the bottom. An edge at -360 on a rectangle that starts
    // at -960 gives 600.
    const float edge = TransformPoint(screen.WorldToLocal(), hubPanelTargetTransform->Position()).y;
    gameOverController->SetFootHeight(edge - screen.GetRect().y);
    videoOfferParent->SetPosition(hubPanelTargetTransform->Position());
    gameOverController->SetScreenWidth(screen.GetRect().width);
}

// Gives the stage the vertical room between the lowest panel above and the hub panel's edge, in
// world units. It is reached from OnLateUpdate and from the offset callback; either one clears a
// pending first fit.
void GameOverUIController::FitCharacterInUI() {
    fitCharacter = false;
    gameOverController->ScaleCharacterParent(furthestDownPanelTargetRectTransform->Position().y -
                                             hubPanelTargetTransform->Position().y);
}

void GameOverUIController::Register() {
    using This = GameOverUIController;
    // The strings are not always the members' names: "GameOverTutorialController" stands for
    // tutorialController and "FXChange" for fxChange. MustBeCalled qualifies the Call right before
    // it, so a new Call must not be put between the two.
    Class<This, OffsetedUIController>("GameOverUIController")
        .Field("DefaultGameOverScreen", &This::defaultGameOverScreen)
        .Field("SpecialEventGameOverScreen", &This::specialEventGameOverScreen)
        .Field("HighScorePanel", &This::highScorePanel)
        .Field("HighScoreVfxPanel", &This::highScoreVfxPanel)
        .Field("HighScoreVfxPanelChild", &This::highScoreVfxPanelChild)
        .Field("CurrencyScoreParent", &This::currencyScoreParent)
        .Field("RaccoonsCurrencyGO", &This::raccoonsCurrencyGO)
        .Field("MultiplierGO", &This::multiplierGO)
        .Field("MilestoneProgressBarGO", &This::milestoneProgressBarGO)
        .Field("BuilderNotificationMarker", &This::builderNotificationMarker)
        .Field("HighScoreAnimatedGO", &This::highScoreAnimatedGO)
        .Field("CurrenciesAnimatedParent", &This::currenciesAnimatedParent)
        .Field("RaccoonsProgressBarAnimatedParent", &This::raccoonsProgressBarAnimatedParent)
        .Field("ScorePanelAnimatedParent", &This::scorePanelAnimatedParent)
        .Field("GoButtonLightning", &This::goButtonLightning)
        .Field("GoButtonLightningIdle", &This::goButtonLightningIdle)
        .Field("ProgressBarFXParent", &This::progressBarFXParent)
        .Field("ProgressBarSmallFX", &This::progressBarSmallFX)
        .Field("ProgressBarBigFX", &This::progressBarBigFX)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonBuilder", &This::buttonBuilder)
        .Field("ButtonRestart", &This::buttonRestart)
        .Field("ButtonBoxes", &This::buttonBoxes)
        .Field("RandomVideoReward", &This::randomVideoReward)
        .Field("SpecialEventButtonClose", &This::specialEventButtonClose)
        .Field("SpecialEventRestart", &This::specialEventRestart)
        .Field("SpecialEventClaim", &This::specialEventClaim)
        .Field("ScoreTextController", &This::scoreTextController)
        .Field("CoinBalanceImageText", &This::coinBalanceImageText)
        .Field("RaccoonBalanceImageText", &This::raccoonBalanceImageText)
        .Field("SeasonalTokenImageText", &This::seasonalTokenImageText)
        .Field("TextRaccoons", &This::textRaccoons)
        .Field("MilestoneNumberText", &This::milestoneNumberText)
        .Field("RaccoonsProgressBar", &This::raccoonsProgressBar)
        .Field("ScoreEventBar", &This::scoreEventBar)
        .Field("ScoreBackgroundImage", &This::scoreBackgroundImage)
        .Field("ScoreBackgroundSprites", &This::scoreBackgroundSprites)
        .Field("ProgressBarStartPoint", &This::progressBarStartPoint)
        .Field("ProgressBarEndPoint", &This::progressBarEndPoint)
        .Field("MilestoneNumberTransform", &This::milestoneNumberTransform)
        .Field("BoxRewardSequence", &This::boxRewardSequence)
        .Field("DialogUISequence", &This::dialogUISequence)
        .Field("HighscoreSequence", &This::highscoreSequence)
        .Field("AfterHighscoreSequence", &This::afterHighscoreSequence)
        .Field("RaccoonsBoxWhiteSequence", &This::raccoonsBoxWhiteSequence)
        .Field("OutroUISequence", &This::outroUISequence)
        .Field("AspectRatioFitters", &This::aspectRatioFitters)
        .Field("HubPanelTargetTransform", &This::hubPanelTargetTransform)
        .Field("VideoOfferParent", &This::videoOfferParent)
        .Field("FurthestDownPanelTargetRectTransform", &This::furthestDownPanelTargetRectTransform)
        .Field("BoxesLabelController", &This::boxesLabelController)
        .Field("SpecialEventsUiController", &This::specialEventsUiController)
        .Field("CurrencyUIController", &This::currencyUIController)
        .Field("GameOverTutorialController", &This::tutorialController)
        .Field("GameOverMusic", &This::gameOverMusic)
        .Field("IncreaseCurve", &This::increaseCurve)
        .Field("PerBoxFillTime", &This::perBoxFillTime)
        .Field("FXChange", &This::fxChange)
        .Field("MilestoneNumberAnimationDuration", &This::milestoneNumberAnimationDuration)
        .Field("MilestoneNumberAnimationScaleStrength", &This::milestoneNumberAnimationScaleStrength)
        .Field("MilestoneNumberAnimationShakeStrength", &This::milestoneNumberAnimationShakeStrength)
        .Call("StartScoreCount", &This::StartScoreCount, {7768245142164285916u, 10863750533462373533u})
        .MustBeCalled()
        .Call("StartCoinCount", &This::StartCoinCount, {17244846018681709325u, 16123768348011653148u})
        .MustBeCalled()
        .Call("StartSeasonalTokenCount", &This::StartSeasonalTokenCount, 4656255418833163673u)
        .Call("StartRaccoonCount", &This::StartRaccoonCount, {9801599151205514859u, 15023278037187623779u})
        .Call("StartRaccoonBoxFill", &This::StartRaccoonBoxFill, {3655270972978671418u, 10012244626789787029u})
        .MustBeCalled()
        .Call("TryStartScoreEventFill", &This::TryStartScoreEventFill, 1989180979954393487u)
        .MustBeCalled()
        .Call("SetFinalTextValues", &This::SetFinalTextValues, 16209760844885727809u)
        .MustBeCalled()
        .Call("TryToShowHighScore", &This::TryToShowHighScore, {1900757271963483364u, 7910589898435664733u})
        .MustBeCalled()
        .Call("TryShowBoxesTutorial", &This::TryShowBoxesTutorial, {8256722372249115758u, 1632141543959779095u})
        .Call("TryStartRaccoonsBoxWhiteSequence", &This::TryStartRaccoonsBoxWhiteSequence)
        .Call("EnableCurrencyAndScore", &This::EnableCurrencyAndScore)
        .Call("EnableRaccoonsCurrency", &This::EnableRaccoonsCurrency);
}

}
