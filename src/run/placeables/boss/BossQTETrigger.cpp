/*
 * Asks the boss fight to start its QTE when the trigger is entered; without a controller or a
 * fight, or while the fight refuses the transition, only the entry is noted.
 */
#include "run/placeables/boss/BossQTETrigger.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/setpieces/boss/BossFightController.h"

namespace Brenvik::Velmora {

void BossQTETrigger::OnCustomTriggerEnter(CollidableObject* /*col*/) {
    isTriggerEntered = true;
    BossFightController* fight = runnerController ? runnerController->bossFightController.Get() : nullptr;
    if (fight && fight->CanTransitionToQTE()) fight->StartQTE();
}

void BossQTETrigger::Register() { Engine::Class<BossQTETrigger, CollidableObject>("BossQTETrigger"); }

}
