/*
 * Stands in for the star roulette with fixed answers: no stars, not enabled, and an empty reward
 * type whatever state name is passed. The wired managers are declared, but no method here reads
 * them, and Init leaves everything as it is.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class VqBigQueryTracker;
class VqCurrencyManager;

/// Not built yet: the partner edition's star roulette.
class DmStarRouletteManager : public Engine::Object {
public:
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqCurrencyManager> currencyManager;

    void Init() {}
    int MaxNumberOfStar() const { return 0; }
    int CurrectStarCount() const { return 0; }
    bool Enable() const { return false; }
    std::string GetRandomRewardType([[maybe_unused]] const std::string& stateName) const { return {}; }
};

}
