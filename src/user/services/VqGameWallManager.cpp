/*
 * Passes changes in the wall's reward to its listeners and pays out earned coins.
 */
#include "user/services/VqGameWallManager.h"

#include "core/prefs/UserPrefs.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void VqGameWallManager::SetRewardAvailable(bool available) {
    // Listeners hear only real changes: true after true is silent. The flag is already updated
    // when they run, so they may ask `IsRewardAvailable`.
    if (std::exchange(isRewardAvailable, available) != available) rewardAvailabilityChanged(this, available);
}

void VqGameWallManager::GiveReward(int coins) {
    currencyManager->Give({.currency = VqCurrencyManager::GoldCoinCurrencyId, .amount = coins, .reason = "reward-gw"});
    UserPrefs::SaveDelayed(); // the wall won't give it again
}

}
