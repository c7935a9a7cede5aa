#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class BigQueryTracker;
}

namespace Brenvik::Velmora {

class GatePlugin;

/// Not built yet: whether the player's gender is to be asked for.
class GenderGateManager : public Engine::Object {
public:
    Engine::Wired<GatePlugin> gatePlugin;
    Engine::Wired<BigQueryTracker> bqTracker;
};

}
