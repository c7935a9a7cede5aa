/*
 * Holds whether the wall has a reward waiting, and lets listeners follow that flag. Coins go
 * straight to the currency manager and don't touch the flag.
 */
#pragma once

#include "core/services/GameWallManager.h"

namespace Brenvik::Velmora {

class VqCurrencyManager;

/// The wall of other games, where players can earn coins.
class VqGameWallManager : public GameWallManager {
public:
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::CallbackList<VqGameWallManager*, bool> rewardAvailabilityChanged;

    // Starts the wall with an empty list of mini games.
    void Init() { UpdateMiniGames(Engine::Json::Array()); }
    bool IsRewardAvailable() const { return isRewardAvailable; }
    void SetRewardAvailable(bool available);
    void GiveReward(int coins);

private:
    bool isRewardAvailable = false;
};

}
