#include "run/placeables/data/GadgetData.h"

#include "economy/gadgets/GadgetsManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// A pod stops the run, so it has to bring a choice.
static bool IsThereAGadgetToRide(const RunnerController& run) {
    const GadgetsManager& gadgets = *run.gadgetsManager;
    if (!gadgets.HasGadgetsEnabled()) return false;
    return gadgets.HasAnyInStock() || (GadgetsManager::AreGivenForVideos() &&
                                       run.gameStateManager->videoClipManager->CheckAndReportVideoClipAvailability(
                                           VideoFlow::InstantGadget, false));
}

bool GadgetData::CanSpawn(RunnerController* runnerController) {
    if (!runnerController) return false;
    // A refusal holds back exactly one pod.
    const bool mayDrop = std::exchange(runnerController->canDropGadgetPod, true);
    if (std::exchange(runnerController->runnerStateData->isRunnerGadgetTutorialActive, false)) return true;
    return mayDrop && !runnerController->dontSpawnCollidables && IsThereAGadgetToRide(*runnerController);
}

void GadgetData::Register() { Class<GadgetData, PlaceableProxyData>("GadgetData"); }

}
