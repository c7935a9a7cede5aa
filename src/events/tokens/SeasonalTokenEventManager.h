#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

struct TokenEventConfig;

/// Not built yet: the seasonal token event.
class SeasonalTokenEventManager : public Engine::Object {
public:
    const TokenEventConfig* Configuration() const { return nullptr; }
    bool Enabled() const { return false; }
    bool DoubleUpEnabled() const { return false; }
    std::string GetTokenId() const { return {}; }
    float SpawnProbability() const { return 1; }
};

}
