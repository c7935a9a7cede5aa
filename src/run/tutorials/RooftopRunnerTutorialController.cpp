/*
 * Lets the rooftop blocks follow once the first stage has laid its last block, and after the
 * seventh marks the tutorial done and resets the run's special configuration.
 */
#include "run/tutorials/RooftopRunnerTutorialController.h"

#include "run/controller/RunnerController.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

bool RooftopRunnerTutorialController::ShouldLoadTutorialLevel() const {
    const WorldStreamingController& streaming = *runnerController->worldStreamingController;
    if (!BaseTutorialController::ShouldLoadTutorialLevel() || streaming.CurrentStageIndex() != 0) return false;
    const StageData* first = streaming.GetCurrentStage();
    // Without a current stage the answer is no.
    return first && first->WasLastLevelBlockSpawned();
}

bool RooftopRunnerTutorialController::NextTutorialLevelBlock() {
    // Blocks 1 to 6 answer false and the seventh ends it. The base version would end at the first
    // block, as this tutorial has no steps.
    if (++tutorialLevelCount < NumberOfTutorialLevels()) return false;
    tutorialManager->SetTutorialDone(TutorialStage::RooftopTutorial);
    runnerController->runConfiguration->specialConfiguration.ResetToBase();
    return true;
}

}
