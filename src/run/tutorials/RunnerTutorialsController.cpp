/*
 * Creates the tutorials due in a run and routes the run's calls to them. `Init` chooses them by
 * the player's progress; then `TryGetRunnerTutorialType` finds the one that wants the next block
 * and remembers it in `activeTutorialController` for the block calls. Triggers, pauses and the end
 * of the intro take another route, to the running or gadget tutorial itself, so both routes may
 * lead to different tutorials at once. The unique pointers own the tutorials, and the active one
 * is only borrowed.
 */
#include "run/tutorials/RunnerTutorialsController.h"

#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"
#include "run/tutorials/BaseRunnerTutorialController.h"
#include "run/tutorials/GadgetRunnerTutorialController.h"
#include "run/tutorials/RooftopRunnerTutorialController.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

// Both are defined here because the header only declares `BaseTutorialController`, and a
// `unique_ptr` needs the complete type to delete it.
RunnerTutorialsController::RunnerTutorialsController() = default;
RunnerTutorialsController::~RunnerTutorialsController() = default;

void RunnerTutorialsController::Init(RunnerUIController& hud, CharacterPathKinematics& hero, RunnerController& run,
                                     TutorialManager& tutorials, VqBigQueryTracker& tracker) {
    // Comes before the early return, so that a run without tutorials keeps none from the run
    // before.
    EndRun();
    if (!run.CanStartTutorial()) return;
    // The running and the gadget tutorial exclude each other, so at most one tutorial with steps
    // exists in a run. The rooftop one may stand beside either.
    if (!tutorials.IsRunningTutorialDone())
        running = std::make_unique<BaseRunnerTutorialController>();
    else if (!tutorials.IsFirstGadgetCollectTutorialDone())
        gadget = std::make_unique<GadgetRunnerTutorialController>();
    if (!tutorials.IsRooftopTutorialDone()) rooftop = std::make_unique<RooftopRunnerTutorialController>();
    for (auto* tutorial : {running.get(), rooftop.get(), gadget.get()})
        if (tutorial) tutorial->Init(hud, hero, run, tutorials, tracker);

    // It blocks every move as soon as its block is laid, which only the first block of a run can afford.
    if (gadget && !gadget->ShouldLoadTutorialLevel()) gadget.reset();
    if (running) running->TryStartTutorial();
    if (gadget) {
        // Must be set before the next call, which listens to the hero's moves only if the flag is
        // on.
        run.runnerStateData->isRunnerTutorialActive = true;
        gadget->TryStartTutorial();
    }
}

void RunnerTutorialsController::EndRun() {
    // Cleared first, so that it does not outlive the tutorial it points to.
    activeTutorialController = nullptr;
    for (auto* tutorial : {&running, &rooftop, &gadget}) {
        // Has to come before the reset: it takes the tutorial's listeners off the hero, which
        // would otherwise hold a pointer to a deleted object.
        if (*tutorial) (*tutorial)->EndRun();
        tutorial->reset();
    }
}

RunnerTutorialType RunnerTutorialsController::TryGetRunnerTutorialType() {
    const auto choose = [this](const auto& tutorial) {
        if (!tutorial || !tutorial->ShouldLoadTutorialLevel()) return false;
        activeTutorialController = tutorial.get();
        return true;
    };
    // The order decides when several want the block: the rooftop tutorial gets its turn only when
    // the others decline. If none wants it, the active tutorial stays as it was.
    if (choose(running)) return RunnerTutorialType::Runner;
    if (choose(gadget)) return RunnerTutorialType::Gadget;
    if (choose(rooftop)) return RunnerTutorialType::Rooftop;
    return RunnerTutorialType::None;
}

bool RunnerTutorialsController::NextTutorialLevelBlock() {
    return activeTutorialController && activeTutorialController->NextTutorialLevelBlock();
}

void RunnerTutorialsController::TryToStartTutorial() {
    if (activeTutorialController) activeTutorialController->TryToStartTutorial();
}

BaseTutorialController* RunnerTutorialsController::InProgress() const {
    // The rooftop tutorial is left out because its `TryToStartTutorial` is empty, so it never
    // counts as in progress.
    for (auto* tutorial : {running.get(), gadget.get()})
        if (tutorial && tutorial->IsTutorialInProgress()) return tutorial;
    return nullptr;
}

void RunnerTutorialsController::OnIntroEnd() {
    if (auto* tutorial = InProgress()) tutorial->TryToStartTutorial();
}

void RunnerTutorialsController::TryToPauseTutorialStepOnCollision() {
    if (auto* tutorial = InProgress()) tutorial->TryToPauseTutorialStepOnCollision();
}

void RunnerTutorialsController::Pause() {
    if (auto* tutorial = InProgress()) tutorial->Pause();
}

void RunnerTutorialsController::Resume() {
    for (auto* tutorial : {running.get(), gadget.get()})
        if (tutorial) tutorial->Resume(); // also one that has just ended, and still says so
}

}
