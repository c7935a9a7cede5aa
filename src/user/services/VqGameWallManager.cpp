#include "user/services/VqGameWallManager.h"

#include "core/prefs/UserPrefs.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void VqGameWallManager::SetRewardAvailable(bool available) {
    if (std::exchange(isRewardAvailable, available) != available) rewardAvailabilityChanged(this, available);
}

void VqGameWallManager::GiveReward(int coins) {
    currencyManager->GotFreeCurrency(VqCurrencyManager::GoldCoinCurrencyId, coins, "reward-gw", "", true, true);
    UserPrefs::SaveDelayed(); // the wall won't give it again
}

}
