/*
 * Holds the gadget tutorial back until the player has some experience and gadgets are enabled,
 * then gives it a single step, at whose trigger it ends.
 */
#include "run/tutorials/GadgetRunnerTutorialController.h"

#include "economy/gadgets/GadgetsManager.h"
#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"

namespace Brenvik::Velmora {

bool GadgetRunnerTutorialController::ShouldLoadTutorialLevel() const {
    constexpr int SecondsBefore = 240;
    constexpr int RunsBefore = 5;
    const RunnerStateData& record = *runnerController->runnerStateData;
    // Either limit is enough: a duration of 240 passes after 1 run, and 5 runs pass at any
    // duration, but 239 with 4 runs does not.
    const bool hasRunEnough = record.cummulativeRunDuration >= SecondsBefore || record.numberOfAllRuns >= RunsBefore;
    return hasRunEnough && BaseTutorialController::ShouldLoadTutorialLevel() &&
           runnerController->gadgetsManager->HasGadgetsEnabled();
}

auto GadgetRunnerTutorialController::StepsSequence() const -> std::span<const TutorialStepEnum> {
    static constexpr TutorialStepEnum Steps[]{TutorialStepEnum::Go};
    return Steps;
}

}
