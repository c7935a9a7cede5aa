/*
 * Passes its firing on to the obstacle in triggerParent.
 */
#include "run/placeables/triggers/Trigger.h"

#include "engine/registry/Class.h"
#include "run/placeables/obstacles/TriggeredObstacle.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Trigger::TriggerAction() {
    if (triggerParent) triggerParent->TriggerAction(Zero, 0, 0);
}

void Trigger::OnDeSpawn(PrefabPoolManager* ppm) {
    // A reused trigger must not fire the obstacle of its last use.
    triggerParent = nullptr;
    BaseTrigger::OnDeSpawn(ppm);
}

void Trigger::Register() { Class<Trigger, BaseTrigger>("Trigger"); }

}
