#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: the wave that floods the board's stage.
class SewersFloodingWaterWaveController : public Engine::Component {
public:
    void StartRun() {}
    void EndRun() {}
    void Pause(bool /*pause*/) {}
};

}
