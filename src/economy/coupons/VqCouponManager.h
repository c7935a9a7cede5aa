#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class CharacterManager;
class CouponRedeemWorker;
class PurchaseHelper;
class RewardsManager;
class TutorialManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqGridManager;

/// Not built yet: redeems coupons and grants their rewards.
class VqCouponManager : public Engine::Object {
public:
    Engine::Wired<CouponRedeemWorker> couponRedeemWorker;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<RewardsManager> rewardsManager;

    void Init() {}
};

}
