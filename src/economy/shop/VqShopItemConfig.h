#pragma once

#include "economy/shop/VqShopItemManager.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class PromoCreativeImageHandlerPool;
class RewardsManager;
class StoreIapPackManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqGridManager;
class VqPurchasingManager;
class VqRewardingHelper;

/// Not built yet: makes and wires the parts of the shop.
class VqShopItemConfig : public Engine::Object {
public:
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<VqPurchasingManager> purchasingManager;
    Engine::Wired<PromoCreativeImageHandlerPool> promoCreativeImageHandlerPool;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;

    VqShopItemManager& VqManager() { return shopItemManager; }
    void ApplyProperties() {}
    void InitObjects() {}
    void Init() {}
    void OnAppStart() {}

private:
    VqShopItemManager shopItemManager;
};

}
