/*
 * Bundles wired references to the game's managers on top of the shared purchase base class. The
 * manager types are only forward-declared here, so a source file that calls one of them through
 * this class has to include that manager's own header.
 */
#pragma once

#include "monetisation/purchases/AbstractPurchaseHelper.h"

namespace Brenvik::Velmora {

class RewardsManager;
class StoreManager;
class UserManager;
class VqAdManager;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqPushManager;
class VqSpecialOfferManager;

/// Holds the managers that purchases touch, and does nothing itself: `VqPurchasingManager` grants them.
class PurchaseManager : public AbstractPurchaseManager {
public:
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
