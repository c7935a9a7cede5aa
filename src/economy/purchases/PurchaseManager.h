#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class GridIapPackManager;
class RewardsManager;
class StoreManager;
class UserManager;
class VqAdManager;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqPushManager;
class VqSpecialOfferManager;

/// Not built yet: grants what a purchase pack holds.
class PurchaseManager : public Engine::Object {
public:
    Engine::Wired<GridIapPackManager> gridIapPackManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<StoreManager> storeManager;
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqSpecialOfferManager> specialOfferManager;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqPushManager> pushManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<RewardsManager> rewardsManager;
};

}
