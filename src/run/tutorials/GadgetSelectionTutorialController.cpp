/*
 * Teaches two lessons on the gadget selection screen, first selecting and then scrolling. The
 * coroutine `Teach` points at a button and waits until the tutorial manager reports the lesson
 * done, while the press handlers record it there through `Finish`. As progress is kept in the
 * manager, a lesson done earlier is passed over on the next visit. `isTutorialInProgress` is on
 * only while the lessons run, and `TryStopTutorial` puts the screen back in order.
 */
#include "run/tutorials/GadgetSelectionTutorialController.h"

#include "economy/gadgets/GadgetsManager.h"
#include "engine/interface/FadeGroup.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "tutorials/TutorialHelper.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GadgetSelectionTutorialController::Init(TutorialManager& tutorials, VqBigQueryTracker& tracker,
                                             GadgetsManager& gadgets) {
    ScreenTutorialController::Init(tutorials, tracker);
    gadgetsManager = &gadgets;
}

bool GadgetSelectionTutorialController::TryStartTutorial() {
    if (tutorialManager->IsGadgetSelectionTutorialDone()) return false;
    const bool hasChoice = gadgetsManager->GetAvailableGadgets().size() > 1;
    // With the first lesson done, only scrolling is left, which needs at least two gadgets. With
    // one, the lesson is not marked, so it can still come on a later visit.
    if (tutorialManager->IsFirstGadgetCollectTutorialDone() && !hasChoice) return false;
    // An earlier coroutine is stopped before the new one starts, so that two of them never work on
    // the same buttons.
    tutorialRoutine.Stop();
    tutorialRoutine = StartRoutine(Teach());
    return true;
}

Routine GadgetSelectionTutorialController::Teach() {
    constexpr float Pause = 0.2f;
    isTutorialInProgress = true;
    TutorialHelper::Hide();
    if (!tutorialManager->IsFirstGadgetCollectTutorialDone()) {
        EnableOtherButtons(false);
        Report(Select, TutorialState::Show);
        co_await Seconds(Pause);
        TutorialHelper::SetData(TutorialMode::Point);
        LiftAndPointAt(*selectButton, 45);
        co_await Until([&] { return tutorialManager->IsFirstGadgetCollectTutorialDone(); });
        Hide();
    }
    if (!tutorialManager->IsGadgetScrollTutorialDone()) {
        // The first lesson leaves these buttons disabled at half alpha, so they have to come back
        // before the player is asked to scroll.
        EnableOtherButtons(true);
        Report(Scroll, TutorialState::Show);
        co_await Seconds(Pause);
        LiftAndPointAt(*scrollButton, -135);
        co_await Until([&] { return tutorialManager->IsGadgetScrollTutorialDone(); });
    }
    TryStopTutorial();
}

void GadgetSelectionTutorialController::SkipUnlessGadgetIsOwned() {
    // Only the gadget selected now is looked at: a balance of 1 keeps the lesson going, while 0
    // records it as done and clears the screen.
    if (gadgetsManager->GetGadgetBalance(gadgetsManager->GetCurrentlySelectedGadgetType()) > 0) return;
    tutorialManager->SetTutorialDone(Select.stage);
    TryStopTutorial();
}

void GadgetSelectionTutorialController::EnableOtherButtons(bool enable) {
    for (const auto& button : otherButtons) {
        button->SetEnabled(enable);
        button->GetComponent<FadeGroup>()->SetAlpha(enable ? 1 : 0.5f);
    }
}

void GadgetSelectionTutorialController::LiftAndPointAt(Rectangle& button, float degrees) {
    constexpr float Delay = 3;
    TutorialHelper::AddToBackground(button, false, false);
    // The hand and the wait for it take the same delay, so the two have to be changed together.
    PointAt(&button, degrees, GameStates::GadgetSelection, Delay);
    AwaitHand(std::nullopt, Delay);
}

void GadgetSelectionTutorialController::OnGadgetSelected() {
    Finish(Select, GadgetsManager::GetGadgetCurrencyId(gadgetsManager->GetCurrentlySelectedGadgetType()));
}

void GadgetSelectionTutorialController::OnScrollButtonClicked() { Finish(Scroll, ""); }

void GadgetSelectionTutorialController::Finish(const Step& step, const std::string& detail) {
    // A press counts only during the tutorial and only once per lesson. Without the first test an
    // ordinary press would mark a lesson nobody was shown; without the second, a repeated press
    // would be reported again.
    if (!isTutorialInProgress || tutorialManager->IsTutorialDone(step.stage)) return;
    ReportPress(step, detail);
    Report(step, TutorialState::Finished, detail);
    tutorialManager->SetTutorialDone(step.stage);
    StopAwaitingHand();
}

// Serves the normal end as well as an early one, so it undoes the whole set-up whichever lesson
// was reached.
void GadgetSelectionTutorialController::TryStopTutorial() {
    Stop();
    TutorialHelper::ChangeDimParent(true);
    EnableOtherButtons(true);
    isTutorialInProgress = false;
}

void GadgetSelectionTutorialController::Register() {
    using This = GadgetSelectionTutorialController;
    Class<This, Component>("GadgetSelectionTutorialController")
        .Field("OtherButtons", &This::otherButtons)
        .Field("SelectButton", &This::selectButton)
        .Field("ScrollButton", &This::scrollButton);
}

}
