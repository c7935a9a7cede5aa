/*
 * Asks the run's tutorial controller, when the character sets it off, to pause the current step;
 * whether it does is decided there.
 */
#include "run/placeables/triggers/TutorialTrigger.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/tutorials/RunnerTutorialsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TutorialTrigger::TriggerAction() {
    runnerController->runnerTutorialsController->TryToPauseTutorialStepOnCollision();
}

void TutorialTrigger::Register() { Class<TutorialTrigger, BaseTrigger>("TutorialTrigger"); }

}
