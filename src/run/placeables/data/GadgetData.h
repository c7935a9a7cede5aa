#pragma once

#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

/// Places a gadget pod for a player who has gadgets, and always for the gadget tutorial.
class GadgetData : public PlaceableProxyData {
public:
    bool CanSpawn(RunnerController* runnerController) override;

    static void Register();
};

}
