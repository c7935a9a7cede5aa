/*
 * Turns the character's entry into a single TriggerAction for each placement, by a flag that
 * placing clears.
 */
#include "run/placeables/triggers/BaseTrigger.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BaseTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    triggered = false;
}

void BaseTrigger::OnCustomTriggerEnter(CollidableObject* col) {
    CollidableObject::OnCustomTriggerEnter(col);
    // The flag is set before the action runs, so entering again during it does nothing.
    if (!std::exchange(triggered, true)) TriggerAction();
}

void BaseTrigger::Register() { Class<BaseTrigger, CollidableObject>("BaseTrigger"); }

}
