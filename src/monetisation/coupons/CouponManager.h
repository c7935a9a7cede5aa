#pragma once

#include "core/threading/TaskFeedback.h"
#include "engine/registry/Value.h"
#include "engine/values/Json.h"

namespace Brenvik {
class EventBus;
class GridManager;
}

namespace Brenvik::Velmora {

class CouponRedeemWorker;

/// A code that the backend has accepted.
struct Coupon {
    std::string code;
    Engine::Json rewardIdAmounts; // an object as the backend gave it, or missing

    std::string ToString() const;
};

/// Sends coupon codes to the backend, and counts those that this installation has redeemed. Granting is the app's.
class CouponManager : public Engine::Object {
public:
    static constexpr const char* Tag = "CouponManager";
    static constexpr const char* RedeemedCouponCountPrefKey = "CouponManager.UsedCouponsKey";
    static constexpr const char* UnansweredCodesPrefKey = "CouponManager.UnansweredCodes";

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<CouponRedeemWorker> couponRedeemWorker;

    int redeemedCouponCount = 0;
    int couponCountRedeemLimit = 0;           // from the remote configuration
    bool isCouponRedeemButtonEnabled = false; // likewise

    void Init();
    void OnGridUpdate(const Engine::Json& grid);

    bool CanRedeemCoupons() const { return redeemedCouponCount < couponCountRedeemLimit; }
    bool CanShowCouponRedeemButton() const { return isCouponRedeemButtonEnabled && CanRedeemCoupons(); }

    /// The feedback is cancelled while there is no remote configuration. The limit isn't checked here. Throws
    /// ArgumentError for a blank code. The code is stored until the backend has answered.
    void PostRedeemCoupon(const std::string& couponCode, const TaskFeedback<Coupon>& feedback);
    /// Counts it, forgets that it was sent, and saves.
    void AddRedeemedCoupon(const Coupon& coupon);

protected:
    /// What was sent, perhaps by an earlier start, and neither refused nor counted since.
    std::vector<std::string> UnansweredCodes() const;
    virtual Coupon ParseCoupon(const std::string& code, const Engine::Json& reply) const;

private:
    void OnGridChanged(Engine::Value grid);
    void ForgetCode(const std::string& code);
};

}
