#pragma once

#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

/// Places a pickup, or leaves it out by chance.
class PickupData : public PlaceableProxyData {
public:
    /// In percent.
    float chanceToSpawn = 100;

    bool CanSpawn(RunnerController* runnerController) override;

    static void Register();
};

}
