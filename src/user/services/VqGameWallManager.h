#pragma once

#include "core/services/GameWallManager.h"

namespace Brenvik::Velmora {

class VqCurrencyManager;

/// Not built yet: rewards of the wall of other games.
class VqGameWallManager : public GameWallManager {
public:
    Engine::Wired<VqCurrencyManager> currencyManager;

    void Init() {}

    void SetRewardAvailable([[maybe_unused]] bool available) {}
    void GiveReward([[maybe_unused]] int amount) {}
};

}
