/*
 * Runs the panel of the boss fight: it shows the countdown and the boss's health, passes taps on
 * to the fight, and brings a hand back when the player stops tapping. The fight hands over its
 * timer, which OnUpdate only reads, while a second timer of the panel's own measures the idle
 * time. Tapping, pausing and hiding all meet in the tap indicator methods, which keep the hand and
 * the idle timer in step. Init has to run before taps are enabled, because showing the hand asks
 * the tutorial manager.
 */
#include "run/hud/BossQTEUIController.h"

#include "engine/animation/Timeline.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/maths/Gradient.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/kit/StoryLine.h"
#include "screens/numbers/ProgressBarController.h"
#include "sequencer/OrrinSequence.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossQTEUIController::Init(TutorialManager& tutorials, VqBigQueryTracker& tracker) {
    tutorialManager = &tutorials;
    bqTracker = &tracker;
    // When the idle time has passed, the hand shows again through the same method that first
    // showed it, which also sets the tap count back to zero.
    tapTheScreenIdleTimer.action = {this, &BossQTEUIController::ShowTapIndicatorVisible};
    handDisplayed = false;
}

void BossQTEUIController::SetBossFightCountdown(const CountdownTimer& timer, float duration) {
    qteCountdownTimer = &timer;
    qteDurationInTenthOfSeconds = static_cast<int>(duration) * 10;
}

void BossQTEUIController::SetBossQTETapAction(Callback<> action) {
    catchAllTouchesButton->onClick.Assign(std::move(action));
}

void BossQTEUIController::OnUpdate(float deltaTime) {
    // Until a countdown is set, the idle timer stands still too.
    if (!qteCountdownTimer) return;
    tapTheScreenIdleTimer.OnUpdate(deltaTime);
    // Cuts to whole tenths: 6.58 seconds become 65. Before the timer starts, the text that
    // ShowHideBossUI wrote stays.
    if (qteCountdownTimer->started) ShowTime(static_cast<int>(qteCountdownTimer->timer * 10));
}

void BossQTEUIController::ShowTime(int tenths) {
    // Stores the new value and compares the old one in one go, so the text is built only when the
    // tenth changes.
    if (std::exchange(currentDisplayedTimer, tenths) == tenths) return;
    std::string text = std::to_string(tenths / 10);
    // A zero tenth is left out: 65 reads "6.5", but 70 reads "7".
    if (tenths % 10 != 0) text += {'.', static_cast<char>('0' + tenths % 10)};
    timerText->SetText(std::move(text));
}

void BossQTEUIController::Resume() {
    // Pause hides the hand but leaves isTappingEnabled as it was, so the hand returns only if taps
    // are still accepted.
    if (isTappingEnabled) ShowTapIndicatorVisible();
}

// ---------------------------------------------------------------- the panel

void BossQTEUIController::ShowHideBossUI(bool show) {
    // A panel that is on its way out counts as gone. It can therefore be called back in the middle
    // of hiding, while a second request to hide it changes nothing.
    const bool isStaying = panelObject->ActiveSelf() && !hideDirector->IsPlaying();
    if (show == isStaying) return;
    // Both stop first, so that an interrupted timeline doesn't go on moving the panel against the
    // new one.
    showDirector->Stop();
    hideDirector->Stop();
    if (show) {
        panelObject->SetActive(true);
        // Shows the full duration until the countdown starts, so SetBossFightCountdown has to come
        // before this.
        ShowTime(qteDurationInTenthOfSeconds);
        showDirector->Play();
    } else {
        // Taps end as the panel begins to leave, not when it is gone.
        SetTappingEnabled(false);
        hideDirector->Play();
    }
}

// Clears the panel at once, without the hiding animation, and ends both story lines, so nothing of
// an earlier fight is left on screen.
void BossQTEUIController::ForgetLastFight() {
    showDirector->Stop();
    hideDirector->Stop();
    SetTappingEnabled(false);
    panelObject->SetActive(false);
    arrivalLine->End();
    freedomLine->End();
}

// The share sets both the length and the colour of the bar: 30 of 120 gives 0.25. The maximum must
// not be zero.
void BossQTEUIController::UpdateBossHealth(float current, float maximum) {
    bossHealthProgressBar->SetProgress(current / maximum);
    fillImage->SetColour(healthBarGradient->Evaluate(current / maximum));
}

void BossQTEUIController::SetDividers(int stages) {
    // Any number other than three or four switches both sets off.
    for (const auto& divider : divider3StagesImages) divider->SetEnabled(stages == 3);
    for (const auto& divider : divider4StagesImages) divider->SetEnabled(stages == 4);
}

// ---------------------------------------------------------------- taps and the hand

void BossQTEUIController::SetTappingEnabled(bool enable) {
    isTappingEnabled = enable;
    catchAllTouchesButton->SetInteractable(enable);
    if (enable)
        ShowTapIndicatorVisible();
    else
        HideTapIndicator();
}

void BossQTEUIController::ProcessTapAndHideTapIndicatorIfNeeded() {
    // With the default of two, the first tap leaves the hand and the second hides it. Later taps
    // keep starting the wait anew, as the count falls back to zero only when the hand shows.
    if (++numberOfTapsDone >= numberOfTapsToHideTapScreen) HideTapIndicatorAndShowAfterDelay();
    if (tutorialManager->IsTutorialDone(TutorialStage::BossTap)) return;
    // Whether the hand has shown since Init decides the report, even if it is hidden by now.
    // Marking the stage done afterwards lets these reports go out for one tap only.
    ReportTutorialStep(handDisplayed ? TutorialState::Complete : TutorialState::Precomplete);
    ReportTutorialStep(TutorialState::Finished);
    tutorialManager->SetTutorialDone(TutorialStage::BossTap);
}

void BossQTEUIController::ShowTapIndicatorVisible() {
    tutorialHandAnchor->SetActive(true);
    hand->Play("FastTap", false);
    handDisplayed = true;
    numberOfTapsDone = 0;
    // Until the first tap is recorded, each return of the hand is reported, not just the first.
    if (!tutorialManager->IsTutorialDone(TutorialStage::BossTap)) ReportTutorialStep(TutorialState::Show);
}

void BossQTEUIController::HideTapIndicator() {
    // Otherwise the idle timer could bring the hand back during a pause or after taps were
    // switched off.
    tapTheScreenIdleTimer.Pause();
    tutorialHandAnchor->SetActive(false);
}

void BossQTEUIController::HideTapIndicatorAndShowAfterDelay() {
    HideTapIndicator();
    // Has to follow HideTapIndicator, which pauses this very timer.
    tapTheScreenIdleTimer.Start(durationToShowTapTheScreen);
}

void BossQTEUIController::ReportTutorialStep(TutorialState state) const {
    bqTracker->AddBQEventTutorialStep(TutorialStage::BossTap, state, 1, "boss-tap");
}

void BossQTEUIController::Register() {
    using Self = BossQTEUIController;
    Class<Self, Component>("BossQTEUIController")
        .Field("PanelObject", &Self::panelObject)
        .Field("CatchAllTouchesButton", &Self::catchAllTouchesButton)
        .Field("BossHealthProgressBar", &Self::bossHealthProgressBar)
        .Field("TimerText", &Self::timerText)
        .Field("TutorialHandAnchor", &Self::tutorialHandAnchor)
        .Field("Hand", &Self::hand)
        .Uses({"FastTap"})
        .Field("Divider4StagesImages", &Self::divider4StagesImages)
        .Field("Divider3StagesImages", &Self::divider3StagesImages)
        .Field("ShowDirector", &Self::showDirector)
        .Field("Hideirector", &Self::hideDirector)
        .Field("HealthBarGradient", &Self::healthBarGradient)
        .Field("FillImage", &Self::fillImage)
        .Field("ArrivalLine", &Self::arrivalLine)
        .Field("FreedomLine", &Self::freedomLine)
        .Field("DurationToShowTapTheScreen", &Self::durationToShowTapTheScreen)
        .Field("NumberOfTapsToHideTapScreen", &Self::numberOfTapsToHideTapScreen);
}

}
