#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class PurchasingWorker;
class RewardsManager;
class ScoreEventManager;
class StoreManager;
class UserManager;
class VqAdManager;
class VqCurrencyManager;
class VqEventBus;
class VqShopItemManager;
class VqSpecialOfferManager;

/// Not built yet: takes a purchase from the store's answer to its reward.
class VqPurchasingManager : public Engine::Object {
public:
    Engine::Wired<StoreManager> storeManager;
    Engine::Wired<PurchasingWorker> purchasingWorker;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqSpecialOfferManager> specialOfferManager;
    Engine::Wired<VqShopItemManager> shopItemManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<ScoreEventManager> scoreEventManager;

    void Init() {}
    double TotalAmountSpent() const { return 0; }
};

}
