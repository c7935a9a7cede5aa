/*
 * Decides whether a gadget pod may appear, and uses up two one-time flags on the way: a refused
 * drop and the tutorial's pod.
 */
#include "run/placeables/data/GadgetData.h"

#include "economy/gadgets/GadgetsManager.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool GadgetData::CanSpawn(RunnerController* runnerController) {
    if (!runnerController) return false;
    // A refusal holds back exactly one pod.
    const bool mayDrop = std::exchange(runnerController->canDropGadgetPod, true);
    // The tutorial wins over a refusal, which is already used up by then, so one call can clear
    // both.
    if (std::exchange(runnerController->runnerStateData->isRunnerGadgetTutorialActive, false)) return true;
    return mayDrop && !runnerController->dontSpawnCollidables && runnerController->gadgetsManager->HasGadgetsEnabled();
}

void GadgetData::Register() { Class<GadgetData, PlaceableProxyData>("GadgetData"); }

}
