#pragma once

#include "core/services/IAgeGate.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: whether the player is old enough.
class AgeGateManager : public Engine::Object, public IAgeGate {
public:
    bool IsPassed() override { return false; }
    bool IsShowForcingly() const { return false; }
};

}
