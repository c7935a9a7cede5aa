/*
 * Rolls a percentage for a pickup before asking the base class: with a chance of 30, a roll of 30
 * passes and 30.1 doesn't.
 */
#include "run/placeables/data/PickupData.h"

#include "engine/maths/Random.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool PickupData::CanSpawn(RunnerController* runnerController) {
    return Random::Range(0.0f, 100.0f) <= chanceToSpawn && PlaceableProxyData::CanSpawn(runnerController);
}

void PickupData::Register() {
    Class<PickupData, PlaceableProxyData>("PickupData").Field("chanceToSpawn", &PickupData::chanceToSpawn);
}

}
