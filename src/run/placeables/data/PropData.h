#pragma once

#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

/// Places scenery, also while the run holds collidables back.
class PropData : public PlaceableProxyData {
public:
    bool CanSpawn(RunnerController*) override { return true; }

    static void Register();
};

}
