#include "run/hud/RunnerUIController.h"

#include "animation/GameTime.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "events/LiveOpsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/BoostArc.h"
#include "run/hud/BoostsUIController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/DoubleUpPanelController.h"
#include "run/hud/HighScoreApproachController.h"
#include "run/hud/RunnerComboController.h"
#include "run/missions/RunnerSpecialEventUiController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerAnalytics.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/numbers/ScorePanelController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;
using Pentaro::Orrin::OrrinSequence;

void RunnerUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    VqGameStateManager& game = *gameStateManager;
    pauseButton->RegisterClick(game, GameAction::Close);
    headStartButton->RegisterClick(game, GameAction::HeadStart);
    highScoreApproachController->onVisibilityChanged.Add(this,
                                                         &RunnerUIController::OnHighScoreIndicatorVisibilityChanged);
    highScoreApproachController->onRemainingScoreUpdated.Add(this, &RunnerUIController::OnRemainingScoreUpdated);
    currencyUiController->Init(*game.currencyManager, *game.uiManager);
    currencyUiController->DeInit(); // its figures are those of the run, and don't follow the balances
    bossQTEUIController->Init(*game.tutorialManager, *game.bqTracker);
    boostsController->Init(game, *game.currencyManager);
}

// A run begins and ends

void RunnerUIController::Init(std::shared_ptr<RunnerStateData> data, RunnerManager&, RunnerController& controller,
                              SpecialEventsManager& specialEventsManager, SeasonalTokenEventManager& tokenEventManager,
                              UIManager& uiManager) {
    runnerStateData = std::move(data);
    runnerController = &controller;
    ForgetLastRun();
    ShowStoredHighScore();

    isSpecialEvent = runnerStateData->IsSpecialEvent();
    if (isSpecialEvent) runnerSpecialEventUiController->Init(specialEventsManager, controller, uiManager);
    if (runnerStateData->isSeasonalTokenEventActive) InitTokenEvent(tokenEventManager, uiManager);
    currencyUiController->TryEnableSeasonalTokensPanel(runnerStateData->isSeasonalTokenEventActive);

    highScoreApproachController->StartRun(runnerStateData);
    boostsController->UpdateHeadStartCount();
    if (multiplierBoostBackground) multiplierBoostBackground->SetLocalScale(Zero);
    TryHideBoostsUI(true);

    UpdateCoinCurrency();
    UpdateRaccoonCurrency();
    UpdateSeasonalTokensCurrency();
    SetScoreBackground();

    runnerComboController->Init(*gameStateManager->hapticManager);
    setHighScoreOrrinSequence->Play(true, false);
}

/// The same screen serves every run, and the last one may have ended in the middle of anything that moves on it.
void RunnerUIController::ForgetLastRun() {
    runnerUIShowing = false;
    tokenFirstCollect = true;
    highScoreUIShowing = false;
    highscorePanel->SetActive(false);
    headStartTimer = 0;
    delayedState.Stop();
    doubleUpPanelController->Hide();
    bossQTEUIController->ForgetLastFight();
    if (seqSkinPartReward) seqSkinPartReward->onEndDelegate.Clear();
    for (const Sequence& prize : {rewardSequence, premiumBoxRewardSequence, gadgetBoxRewardSequence, seqSkinPartReward})
        if (prize) prize->Play("Reset", true);
    seasonalTokenRewardSequence->Stop();
    for (const auto& token : {seasonalTokensRewardImg, seasonalTokensRewardImg2})
        token->GetTransform().SetLocalScale(Zero);
}

void RunnerUIController::InitTokenEvent(SeasonalTokenEventManager& tokenEventManager, UIManager& uiManager) {
    Sprite* token = uiManager.GetSeasonalTokenSprite();
    if (token) {
        seasonalTokensRewardImg->SetSprite(token);
        seasonalTokensRewardImg2->SetSprite(token);
        currencyUiController->TrySetSeasonalTokenIcon(token);
    }
    const bool doubleUp = runnerStateData->isDoubleUpEventActive;
    seasonalTokenRewardSequence->SetBoolParameter("DoubleTokenEvent", doubleUp);
    const std::optional<TimeSpan> end = tokenEventManager.DoubleUpEndTime();
    if (doubleUp && !isSpecialEvent && !runnerStateData->isBossFightActive && end)
        doubleUpPanelController->ShowDoubleUp(token, *end);
}

void RunnerUIController::SetScoreBackground() {
    const bool isDoubled = runnerStateData->isDoubleScoreActive;
    if (scoreBackground) scoreBackground->SetSprite(scoreBackgroundSprites[isDoubled ? 0 : 1]);
    multiplierGO->SetActive(isDoubled);
}

void RunnerUIController::OnUpdate() {
    if (!runnerStateData) return;
    constexpr int BehindTheWorld = 1010;
    constexpr int BeforeTheTunnel = 3006;
    sky->worldQueue = runnerController->cameraFollowPlayer->IsSunInTunnel() ? BeforeTheTunnel : BehindTheWorld;
    if (bossQTEUIController->ActiveAndEnabled()) bossQTEUIController->OnUpdate(GameTime::deltaTime);
    // Behind the advert after a run there is nobody to praise, and a gadget's ride hides the score.
    const bool showsScore = gameStateManager->inRunner && runnerUIShowing && currentState == State::Runner;
    if (showsScore) highScoreApproachController->OnUpdate();
    boostsController->UpdateCountDown();
    if (!showUiSequence->Playing()) IncreaseMultiplier(); // a pause has ended the sequence that counts
    scorePanelController->SetHighScoreData(runnerStateData->score);
    if (runnerStateData->isHighScoreReached && !highScoreUIShowing && showsScore) {
        highScoreUIShowing = true;
        highScoreOrrinSequence->Play(true, false);
    }
    runnerComboController->OnUpdate(GameTime::deltaTime);
    doubleUpPanelController->OnUpdate();
    boostArc->OnUpdate(*runnerController->pickUpsController);
}

void RunnerUIController::OnEndRun() {
    highScoreApproachController->SetVisible(false, false);
    runnerComboController->EndRun();
}

void RunnerUIController::OnExit(bool instantly) {
    highscorePanel->SetActive(false);
    if (!instantly) {
        PlayHideUIAnimation(false, false);
    } else if (std::exchange(runnerUIShowing, false)) {
        // A screen that covers this one has switched it off already.
        using Flags = Pentaro::Orrin::OrrinSequencePlayFlags;
        const auto flags =
            static_cast<Flags>(static_cast<int>(Flags::kPersistOnDisable) | static_cast<int>(Flags::kPlayIfDisabled));
        showUiSequence->Play("Hide", true, flags);
        showUiSequence->CustomUpdate(GameTime::deltaTime);
    }
    if (highScoreUIShowing) {
        highScoreOrrinSequence->Play("Stop", false);
        highScoreUIShowing = runnerStateData->isHighScoreReached;
    }
    highScoreApproachController->SetVisible(false, false);
}

// What shows

void RunnerUIController::SetState(State state, bool keepGadgetBar) {
    currentState = state;
    gadgetsUIPanel->SetActive(state == State::Gadget);
    if (state != State::Gadget) bossQTEUIController->ShowHideBossUI(state == State::BossQTE);
    if (state == State::Runner)
        runnerSpecialEventUiController->ShowMissionGoal();
    else
        runnerSpecialEventUiController->HideMissionGoal();

    switch (state) {
    case State::Runner:
        PlayShowUIAnimation(false, false);
        scorePanel->SetActive(!isSpecialEvent);
        pauseButton->GetObject().SetActive(true);
        ResetBoxRewards();
        break;
    case State::NoUI:
        PlayHideUIAnimation(false, false);
        TryHideBoostsUI(false);
        break;
    case State::BossQTE:
        PlayHideUIAnimation(false, false);
        break;
    case State::Gadget:
        highScoreApproachController->SetVisible(false, false);
        scorePanel->SetActive(false);
        pauseButton->GetObject().SetActive(true);
        if (keepGadgetBar) break;
        fillGadgetProgressBarSequence->Play("Reset", true);
        ResetBoxRewards();
        if (gameStateManager->dmSkinPartManager->isOpenSkinPart) PlaySeqSkinPartGadgetStartReward();
        break;
    }
}

void RunnerUIController::SetStateWithDelay(State state, float seconds) {
    delayedState = StartRoutine(SetStateLater(state, seconds));
}

Routine RunnerUIController::SetStateLater(State state, float seconds) {
    co_await Seconds(seconds);
    SetState(state);
}

void RunnerUIController::PlayShowUIAnimation(bool afterHeadStart, bool instant) {
    if (std::exchange(runnerUIShowing, true)) return;
    highscorePanel->SetActive(highScoreUIShowing); // behind a save-me offer the same run goes on
    showUiSequence->Play(afterHeadStart ? "ShowAfterHeadstart" : "Show", instant);
    showUiSequence->CustomUpdate(GameTime::deltaTime);
}

void RunnerUIController::PlayHideUIAnimation(bool forHeadStart, bool instant) {
    if (!std::exchange(runnerUIShowing, false)) return;
    showUiSequence->Play(forHeadStart ? "HideForHeadstart" : "Hide", instant);
    showUiSequence->CustomUpdate(GameTime::deltaTime);
    highScoreApproachController->SetVisible(false, false);
}

// The high score

void RunnerUIController::SetCharacter(CharacterType activeCharacter) {
    highScoreApproachController->ApplyRandomImage(activeCharacter);
}

void RunnerUIController::ShowStoredHighScore() { scorePanelController->SetHighScoreData(runnerStateData->highScore); }

void RunnerUIController::OnHighScoreIndicatorVisibilityChanged(bool) { ShowStoredHighScore(); }

void RunnerUIController::OnRemainingScoreUpdated(int64_t remaining) {
    highScoreCountDownText->SetText(std::to_string(std::max<int64_t>(remaining, 0)));
}

// The head start

void RunnerUIController::TryShowBoostsUI() {
    if (runnerStateData && !runnerStateData->isRunnerTutorialActive)
        boostsController->TryShowBoostsUI(runnerStateData->canShowHeadStart);
}

void RunnerUIController::TryHideBoostsUI(bool instant) { boostsController->TryHideBoostsUI(instant); }

void RunnerUIController::TriggerHeadStart() {
    boostsController->TriggerHeadStart();
    headStartTimer = headStartTotalTime;
    pauseButton->GetObject().SetActive(false);
    PlayHideUIAnimation(true, false);
}

void RunnerUIController::IncreaseMultiplier() {
    if (headStartTimer <= 0) return;
    headStartTimer -= GameTime::deltaTime;
    GiveHeadStartScore(Clamp01((headStartTotalTime - headStartTimer) / headStartTotalTime));
}

void RunnerUIController::GiveHeadStartScore(float part) {
    runnerStateData->score =
        ToInt64(part * static_cast<float>(headStartScore) * static_cast<float>(runnerStateData->multiplier));
}

void RunnerUIController::TriggerHeadStartClose() {
    // The count runs on the run's clock, which a pause slows down.
    headStartTimer = 0;
    GiveHeadStartScore(1);
    pauseButton->GetObject().SetActive(true);
    boostsController->TriggerHeadStartClose();
    PlayShowUIAnimation(true, false);
}

// Rewards

void RunnerUIController::UpdateCoinCurrency() {
    currencyUiController->UpdateCoinBalance(runnerStateData->CoinsCollectedAndCredited());
}

void RunnerUIController::UpdateRaccoonCurrency() {
    currencyUiController->UpdateRaccoonBalance(runnerStateData->RaccoonsCollectedAndCredited());
}

void RunnerUIController::UpdateSeasonalTokensCurrency() {
    currencyUiController->UpdateSeasonalTokensBalance(runnerStateData->SeasonalTokensCollectedAndCredited());
}

void RunnerUIController::UpdateGadgetProgressBar(float fraction) {
    gadgetsProgressBar->SetProgress(fraction);
    const bool isFull = fraction > 0.99f;
    if (isFull && !gadgetsProgressCompleted) fillGadgetProgressBarSequence->Play("Full", false);
    gadgetsProgressCompleted = isFull;
}

void RunnerUIController::PlaySeasonalTokenCollectSequence() {
    seasonalTokenRewardSequence->Play(std::exchange(tokenFirstCollect, false) ? "Start" : "Collect", false);
}

void RunnerUIController::PlayTutorialRewardSequence() { rewardSequence->Play(true, false); }
void RunnerUIController::PlayPremiumBoxRewardSequence() { premiumBoxRewardSequence->Play("Start", false); }
void RunnerUIController::PlayGadgetBoxRewardSequence() { gadgetBoxRewardSequence->Play("Start", false); }

void RunnerUIController::ResetBoxRewards() {
    premiumBoxRewardSequence->Play("Reset", true);
    gadgetBoxRewardSequence->Play("Reset", true);
}

void RunnerUIController::PlaySeqSkinPartGadgetStartReward() {
    if (!seqSkinPartReward) return;
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    seqSkinPartReward->onEndDelegate.Clear();
    const bool isDue = skinParts.CheckIsCanGadgetStartReward();
    skinParts.AddGadgetCanRewardTimes();
    if (isDue) GiveSkinParts(skinParts.gadgetStartRewardAmount, "start-gift");
}

bool RunnerUIController::PlaySeqSkinPartGadgetPassReward() {
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    if (!skinParts.CheckIsCanGadgetPassReward() || !seqSkinPartReward) return false;
    seqSkinPartReward->onEndDelegate.Assign({this, &RunnerUIController::OnCurrencySequenceEnd});
    GiveSkinParts(skinParts.gadgetPassRewardAmount, "past-reward");
    return true;
}

void RunnerUIController::GiveSkinParts(int amount, const std::string& source) {
    txtSkinPartReward->SetText("+" + std::to_string(amount));
    seqSkinPartReward->Play(true, false);
    runnerStateData->skinPartsCollected += amount;
    gameStateManager->runnerAnalytics->AddRunDMSkinPartChanged(amount, source, *runnerStateData);
}

void RunnerUIController::OnCurrencySequenceEnd(OrrinSequence&) { PlayGadgetBoxRewardSequence(); }

// The end of a mission

void RunnerUIController::PlaySpecialEventGameOverSequence() { specialEventGameOverSequence->Play(true, false); }
void RunnerUIController::StartLerpToPause() {
    runnerController->characterPathKinematics->LerpSpeedOfCharacterToPause(0.4f);
}
void RunnerUIController::GoToGameOverScreen() { runnerController->FinishRun(); }
void RunnerUIController::PlayFadeOut() {
    gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController->FadeOut(10, 0);
}
void RunnerUIController::PlayFadeIn() {
    gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController->FadeIn(0.6f, 0);
}

void RunnerUIController::Register() {
    using This = RunnerUIController;
    Class<This, OffsetedUIController>("RunnerUIController")
        .Field("Sky", &This::sky)
        .Field("HighscorePanel", &This::highscorePanel)
        .Field("ScorePanel", &This::scorePanel)
        .Field("GadgetsUIPanel", &This::gadgetsUIPanel)
        .Field("MultiplierGO", &This::multiplierGO)
        .Field("MultiplierBoostBackground", &This::multiplierBoostBackground)
        .Field("CurrencyUiController", &This::currencyUiController)
        .Field("RunnerComboController", &This::runnerComboController)
        .Field("ScorePanelController", &This::scorePanelController)
        .Field("HighScoreApproachController", &This::highScoreApproachController)
        .Field("DoubleUpPanelController", &This::doubleUpPanelController)
        .Field("RunnerSpecialEventUiController", &This::runnerSpecialEventUiController)
        .Field("BoostsController", &This::boostsController)
        .Field("BossQTEUIController", &This::bossQTEUIController)
        .Field("PauseButton", &This::pauseButton)
        .Field("HeadStartButton", &This::headStartButton)
        .Field("ScoreBackground", &This::scoreBackground)
        .Field("ScoreBackgroundSprites", &This::scoreBackgroundSprites)
        .Field("SeasonalTokensRewardImg", &This::seasonalTokensRewardImg)
        .Field("SeasonalTokensRewardImg2", &This::seasonalTokensRewardImg2)
        .Field("HighScoreCountDownText", &This::highScoreCountDownText)
        .Field("BoostArc", &This::boostArc)
        .Field("GadgetsProgressBar", &This::gadgetsProgressBar)
        .Field("ShowUiSequence", &This::showUiSequence)
        .Uses({"Show", "Hide", "ShowAfterHeadstart", "HideForHeadstart"})
        .Field("HighScoreOrrinSequence", &This::highScoreOrrinSequence)
        .Uses({"Stop"})
        .Field("SetHighScoreOrrinSequence", &This::setHighScoreOrrinSequence)
        .Field("SpecialEventGameOverSequence", &This::specialEventGameOverSequence)
        .Field("RewardSequence", &This::rewardSequence)
        .Uses({"Reset"})
        .Field("SeasonalTokenRewardSequence", &This::seasonalTokenRewardSequence)
        .Uses({"Start", "Collect", "DoubleTokenEvent"})
        .Field("FillGadgetProgressBarSequence", &This::fillGadgetProgressBarSequence)
        .Uses({"Reset", "Full"})
        .Field("GadgetBoxRewardSequence", &This::gadgetBoxRewardSequence)
        .Uses({"Reset", "Start"})
        .Field("PremiumBoxRewardSequence", &This::premiumBoxRewardSequence)
        .Uses({"Reset", "Start"})
        .Field("HeadStartTotalTime", &This::headStartTotalTime)
        .Field("HeadStartScore", &This::headStartScore)
        .Field("seq_SkinPartReward", &This::seqSkinPartReward)
        .Uses({"Reset"})
        .Field("txt_SkinPartReward", &This::txtSkinPartReward)
        .Call("UpdateRaccoonCurrency", &This::UpdateRaccoonCurrency, {9634597866115608205u, 1991163876809706704u})
        .Call("UpdateSeasonalTokensCurrency", &This::UpdateSeasonalTokensCurrency, 7736525582164199789u)
        .MustBeCalled()
        .Call("IncreaseMultiplier", &This::IncreaseMultiplier, {13463356685692293158u, 9751721253837597264u})
        .MustBeCalled()
        .Call("StartLerpToPause", &This::StartLerpToPause, {18367566100439702803u, 9463667281342573064u})
        .Call("GoToGameOverScreen", &This::GoToGameOverScreen, {17366264566459140682u, 2714242823998003621u})
        .MustBeCalled()
        .Call("PlayFadeOut", &This::PlayFadeOut, {6759689569292690202u, 1399071224051614403u})
        .Call("PlayFadeIn", &This::PlayFadeIn, {14154144645395652535u, 12189321131603056499u});
}

}
