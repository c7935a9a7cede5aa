#pragma once

#include "engine/objects/Routine.h"
#include "monetisation/coupons/CouponManager.h"

namespace Brenvik::Velmora {

class PurchaseHelper;
class RewardsManager;
class VqBigQueryTracker;
class VqGameStateManager;

/// Grants what redeemed coupons name: currencies, boxes and whole skins.
class VqCouponManager : public CouponManager {
public:
    static constexpr const char* RestPath = "/rest/coupons/v2/users/";

    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<RewardsManager> rewardsManager;

    /// Sends the codes that an earlier start has sent in vain, once it is clear whose game they go into.
    Engine::Routine AskAgain();
    /// Grants the rewards that this version knows, counts the coupon in any case, and saves both together.
    void GiveCouponRewards(const Coupon& coupon);

protected:
    Coupon ParseCoupon(const std::string& code, const Engine::Json& reply) const override;

private:
    void GiveReward(const Engine::Json& reward, const std::string& stateName);
    void GiveCurrency(const std::string& id, int amount, const std::string& stateName);
    void GiveOutfit(const std::string& skinId);
};

}
