/*
 * Runs the counts and bar fills that the timelines start. Each is a routine that advances once a
 * frame and takes its share of the total from Progress. The two fills keep a running level from
 * which each full box or passed milestone is subtracted, and both end in
 * TryToShowScoreEventClaimReward, which tells the state once when the reward may be shown. The
 * final-value methods write the same displays directly when the animation ends or is skipped.
 */
#include "economy/boxes/BoxesManager.h"
#include "economy/partner/skins/DMGameOverCurrencySkin.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "engine/animation/Timeline.h"
#include "engine/interface/Text.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "events/score/ScoreEventManager.h"
#include "hub/game_over/GameOverState.h"
#include "hub/game_over/GameOverTutorialController.h"
#include "hub/game_over/GameOverUIController.h"
#include "run/record/RunnerStateData.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

float GameOverUIController::Progress(float elapsed, float length) const {
    // The test comes before the division, so a length of 0 gives 1, and the end is exactly 1
    // whatever the curve's last value is.
    return elapsed >= length ? 1 : Clamp01(increaseCurve->Evaluate(elapsed / length));
}

// Numbers

int GameOverUIController::CoinsToCount() const {
    // Leaves out the amount held in preAnimationRewardAmount. The count and SetFinalTextValues
    // share this, so both end on the same number.
    return runnerData->CoinsCollectedAndCredited() - runnerData->preAnimationRewardAmount;
}

void GameOverUIController::StartScoreCount(float length) {
    countRoutines.push_back(StartRoutine(CountNumber(scoreTextController, 0, runnerData->score, length)));
}

void GameOverUIController::StartCoinCount(float length) {
    countRoutines.push_back(StartRoutine(CountNumber(coinBalanceImageText, 0, CoinsToCount(), length)));
}

void GameOverUIController::StartSeasonalTokenCount(float length) {
    countRoutines.push_back(
        StartRoutine(CountNumber(seasonalTokenImageText, 0, runnerData->SeasonalTokensCollectedAndCredited(), length)));
}

void GameOverUIController::StartRaccoonCount() {
    // Runs backwards, from the run's total to 0, as the raccoons move into the bar.
    countRoutines.push_back(
        StartRoutine(CountNumber(raccoonBalanceImageText, runnerData->RaccoonsCollectedAndCredited(), 0, 0.4f)));
}

// Works in both directions, since the difference may be negative: from 50 to 0 at half progress
// shows 25. A length of 0 skips the loop and shows the target at once.
Routine GameOverUIController::CountNumber(Ref<ImageTextController> display, int64_t from, int64_t to, float length) {
    for (float elapsed = 0; elapsed < length; elapsed += Clock::FrameStep()) {
        display->SetValue(
            ToInt64(static_cast<double>(from) + static_cast<double>(to - from) * Progress(elapsed, length)), true);
        co_await NextFrame();
    }
    display->SetValue(to, true);
}

void GameOverUIController::SetFinalTextValues() {
    const int raccoons = runnerData->RaccoonsCollectedAndCredited();
    scoreTextController->SetValue(runnerData->score, true);
    coinBalanceImageText->SetValue(CoinsToCount(), true);
    raccoonBalanceImageText->SetValue(raccoons, true);
    seasonalTokenImageText->SetValue(runnerData->SeasonalTokensCollectedAndCredited(), true);
    if (raccoonsBarRoutine.Running()) return; // a long fill arrives there by itself
    ShowSkinPartsOfBox();
    // Shows the actual balance, not the run's gain, since raccoons may have gone into boxes.
    ShowRaccoons(static_cast<float>(gameStateManager->currencyManager->RaccoonBalance()));
}

void GameOverUIController::EnableRaccoonsCurrency() {
    raccoonsCurrencyGO->SetActive(runnerData->RaccoonsCollectedAndCredited() > 0);
}

void GameOverUIController::TryToShowHighScore(bool) {
    // With the tutorial box, neither the high score nor the score event's bar is waited for.
    if (!shouldShowTutorialBoxTutorial) {
        if (runnerData->isHighScoreReached) highscoreSequence->Play();
        if (scoreEventManager->IsActive()) return; // its bar goes on when it is full
    }
    afterHighscoreSequence->Play();
}

// The raccoons' bar

void GameOverUIController::ShowRaccoons(float count) {
    // raccoonsPerBox must not be 0. The text rounds up while the bar does not: 12.3 of 50 fills
    // 0.246 and reads 13/50.
    raccoonsProgressBar->SetProgress(count / static_cast<float>(raccoonsPerBox));
    textRaccoons->SetText(Format("{0}/{1}", CeilToInt(count), raccoonsPerBox));
}

void GameOverUIController::TryStartRaccoonsBoxWhiteSequence() {
    if (runnerData->RaccoonsCollectedAndCredited() > 0) raccoonsBoxWhiteSequence->Play();
}

void GameOverUIController::TryShowBoxesTutorial() { tutorialController->TryShowBoxesTutorial(); }

void GameOverUIController::StartRaccoonBoxFill(bool) {
    const int gain = runnerData->RaccoonsCollectedAndCredited();
    // Without raccoons there is no fill, so the tutorial is tried at once and
    // raccoonsProgressBarFinished stays false.
    if (gain < 1) return TryShowBoxesTutorial();
    const float boxes = static_cast<float>(gain) / static_cast<float>(raccoonsPerBox);
    raccoonsBarRoutine.Stop();
    // More boxes take longer: 75 raccoons at 50 a box and 0.5 seconds give 0.5 * (1.5 + 1) = 1.25
    // seconds.
    raccoonsBarRoutine = StartRoutine(FillRaccoonBar(gain, perBoxFillTime * (boxes + 1)));
}

// The gain grows over the whole fill while level drops by one box at a time, and may go below 0.
// From 40 with a gain of 75 and 50 a box, boxes fill at gains of 10 and 60, level ends at -60, and
// 15 remain.
Routine GameOverUIController::FillRaccoonBar(int gain, float length) {
    int level = previousRaccoonBalance; // less what went into boxes
    bool filledBox = false;
    // One box at most is taken per frame, so the loop goes on past its length until a frame fills
    // none.
    for (float elapsed = 0; elapsed < length || filledBox;) {
        elapsed += Clock::FrameStep();
        const float gained = static_cast<float>(gain) * Progress(elapsed, length);
        filledBox = static_cast<float>(level) + gained >= static_cast<float>(raccoonsPerBox);
        if (filledBox) {
            // Must use the old box size, because OnRaccoonBoxFilled may change raccoonsPerBox.
            level -= raccoonsPerBox;
            raccoonsProgressBar->BeginAnew();
            OnRaccoonBoxFilled();
        }
        ShowRaccoons(static_cast<float>(level) + gained);
        co_await NextFrame();
    }
    raccoonsProgressBarFinished = true;
    TryToShowScoreEventClaimReward();
}

void GameOverUIController::OnRaccoonBoxFilled() {
    const DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    // The exchange clears the flag, so the parts fly for one box and later ones go straight to
    // their reward. With a flight, the reward waits until OnSkinPartsLanded.
    if (!skinParts.isOpenSkinPart || !currencySkinPanel || !std::exchange(isRewardSkinPart, false))
        return PlayBoxReward();
    currencySkinPanel->PlaySeqSkinFly({this, &GameOverUIController::OnSkinPartsLanded});
}

void GameOverUIController::OnSkinPartsLanded() {
    ShowSkinPartsOfBox();
    PlayBoxReward();
}

void GameOverUIController::ShowSkinPartsOfBox() {
    // Emptying the amount makes a second call harmless: 3 with 2 pending becomes 5 and then stays
    // 5, whether the landing or SetFinalTextValues comes first.
    newSkinBalance += std::exchange(skinPartsOfBox, 0);
    if (currencySkinPanel) currencySkinPanel->SetNewBalance(newSkinBalance);
}

void GameOverUIController::PlayBoxReward() {
    boxRewardSequence->Play(true, false);
    // The next box may have another size, as after a tutorial box that was cut to the balance.
    raccoonsPerBox = boxesManager->RaccoonsPerBox();
}

// The score event's bar

void GameOverUIController::ShowScoreEventProgress(float fraction) {
    scoreEventBar->SetProgress(fraction);
    progressBarBigFX->SetActive(fraction > fxChange);
    progressBarSmallFX->SetActive(fraction <= fxChange);
    const Vector3 start = progressBarStartPoint->Position();
    // The effects are held between the two end points even if the fraction lies outside 0 to 1.
    progressBarFXParent->GetTransform().SetPosition(start +
                                                    (progressBarEndPoint->Position() - start) * Clamp01(fraction));
}

void GameOverUIController::ShowFinalScoreEventProgress() {
    if (!scoreEventManager->IsActive()) return;
    const int index = scoreEventManager->GetCurrentMilestoneIndex();
    ShowScoreEventProgress(index < 0 ? 1 : scoreEventManager->GetScoreProgressRelativeCompletionForMilestone(index));
    milestoneNumberText->SetText(index < 0 ? "Max" : std::to_string(index + 1));
    // A skipped shake may have left the number enlarged and tilted.
    milestoneNumberTransform->SetLocalScale(One);
    milestoneNumberTransform->SetLocalRotation(NoRotation);
}

void GameOverUIController::TryStartScoreEventFill() {
    if (!scoreEventManager->IsActive()) return;
    scoreEventBarRoutine.Stop();
    scoreEventBarRoutine = StartRoutine(FillScoreEventBar());
}

Routine GameOverUIController::FillScoreEventBar() {
    constexpr float Length = 2;
    float gain = static_cast<float>(runnerData->score);
    float start = startMilestoneScore; // less the goals that were passed
    float goal = currentMilestoneGoal;
    if (std::abs(goal - 1) < 0.1f) { // the first milestone is a gift: its bar runs as long as the next one's
        goal = static_cast<float>(scoreEventManager->GetScoreGoalForMilestone(1));
        // The gift's enlarged goal is added to the gain too, so the rest comes out right. With
        // nothing before the run, a score of 100 and a next goal of 200, the gain is 300: the gift
        // passes at 200 and the next bar ends at 100 of 200.
        gain += goal;
    }

    int index = currentMilestoneIndex;
    bool passedOne = false;
    // With no milestone left the loop is skipped or ends, and the steps after it still run. As
    // with the raccoons, passedOne allows extra frames for several milestones.
    for (float elapsed = 0; index >= 0 && goal > 0 && (elapsed < Length || passedOne);) {
        elapsed += Clock::FrameStep();
        const float gained = gain * Progress(elapsed, Length);
        passedOne = start + gained >= goal;
        if (passedOne) {
            // The old goal is subtracted before the next one replaces it.
            start -= goal;
            goal = static_cast<float>(scoreEventManager->GetScoreGoalForMilestone(++index));
            if (goal > 0) scoreEventBar->BeginAnew();
            // Two shakes at once would both set the same scale and rotation.
            numberShakeRoutine.Stop();
            numberShakeRoutine = StartRoutine(ShakeMilestoneNumber(goal < 0 ? -1 : index));
        }
        ShowScoreEventProgress(goal > 0 ? (start + gained) / goal : 1);
        co_await NextFrame();
    }
    seProgressBarFinished = true;
    // TryToShowHighScore leaves this to the fill when the event is active and no tutorial box is
    // shown.
    afterHighscoreSequence->Play();
    TryToShowScoreEventClaimReward();
}

/// A negative index stands for the end of the line.
Routine GameOverUIController::ShakeMilestoneNumber(int index) {
    if (index < 0) milestoneNumberText->SetText("Max");
    for (float elapsed = 0; elapsed < milestoneNumberAnimationDuration; elapsed += Clock::FrameStep()) {
        // Goes from 0 to Pi, so the scale swells once and returns to 1, while the factor 8 below
        // gives four full swings to either side.
        const float turn = Pi * elapsed / milestoneNumberAnimationDuration;
        milestoneNumberTransform->SetLocalScale(Vector3(1 + milestoneNumberAnimationScaleStrength * std::sin(turn)));
        milestoneNumberTransform->SetLocalRotation(
            FromEuler({0, 0, milestoneNumberAnimationShakeStrength * std::sin(8 * turn)}));
        co_await NextFrame();
    }
    milestoneNumberTransform->SetLocalScale(One);
    milestoneNumberTransform->SetLocalRotation(NoRotation);
    co_await NextFrame();
    // The new number appears after the shake; "Max" is already set before it.
    if (index >= 0) milestoneNumberText->SetText(std::to_string(index + 1));
}

void GameOverUIController::TryToShowScoreEventClaimReward() {
    const bool hasRaccoons = runnerData->RaccoonsCollectedAndCredited() > 0;
    // With raccoons, the end of their bar decides; without them, that of the score event. Clearing
    // both flags below keeps the other fill from reporting again.
    if (!raccoonsProgressBarFinished && (!seProgressBarFinished || hasRaccoons)) return;
    raccoonsProgressBarFinished = false;
    seProgressBarFinished = false;
    gameStateManager->Of<GameOverState>().CanDisplayScoreEventClaimReward();
}

}
