/*
 * Runs the timing of a tutorial step on a screen. `PointAt` schedules the shared hand, while
 * `AwaitHand` starts a separate wait that sets `tutorialHandShown`, by which `ReportPress` later
 * tells an early press from a late one. `Init` must come before any report, as it supplies the
 * tracker.
 */
#include "tutorials/ScreenTutorialController.h"

#include "tutorials/TutorialHelper.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScreenTutorialController::Init(TutorialManager& tutorials, VqBigQueryTracker& tracker) {
    tutorialManager = &tutorials;
    bqTracker = &tracker;
}

void ScreenTutorialController::PointAt(Transform* target, float degrees, std::optional<GameStates> state, float delay) {
    // Without a target nothing changes, so a show that was pending stays so.
    if (!target) return;
    TutorialHelper::SetTargetAndRotation(target, degrees);
    TutorialHelper::ShowWithDelay(delay, state);
}

void ScreenTutorialController::AwaitHand(std::optional<Step> step, float delay) {
    // The old wait ends first, or it could mark the hand as shown during the new step.
    reportRoutine.Stop();
    tutorialHandShown = false;
    reportRoutine = StartRoutine(MarkHandShown(step, delay));
}

Routine ScreenTutorialController::MarkHandShown(std::optional<Step> step, float delay) {
    if (delay > 0) co_await Seconds(delay);
    tutorialHandShown = true;
    if (step) Report(*step, TutorialState::Show);
}

void ScreenTutorialController::Report(const Step& step, TutorialState state, const std::string& detail) const {
    bqTracker->AddBQEventTutorialStep(step.stage, state, step.number, step.id, detail);
}

void ScreenTutorialController::ReportPress(const Step& step, const std::string& detail) const {
    Report(step, tutorialHandShown ? TutorialState::Complete : TutorialState::Precomplete, detail);
}

// `tutorialHandShown` keeps its value, so a press reported after this is still judged by it.
void ScreenTutorialController::Stop() {
    tutorialRoutine.Stop();
    reportRoutine.Stop();
    Hide();
}

void ScreenTutorialController::Hide() {
    TutorialHelper::Hide();
    TutorialHelper::DimBackground(false);
}

}
