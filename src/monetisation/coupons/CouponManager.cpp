/*
 * Sends coupon codes through `CouponRedeemWorker` and keeps two things in the preferences: the
 * count of redeemed coupons and the list of codes without a final answer. A code is listed and
 * saved before it is sent. It leaves the list when the backend refuses it or when
 * `AddRedeemedCoupon` counts it, so an accepted code stays listed until that call. The redeem
 * limit and the button switch come from the grid, at `Init` and on each later change that carries
 * a document.
 */
#include "monetisation/coupons/CouponManager.h"

#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/maths/Maths.h"
#include "engine/values/Text.h"
#include "monetisation/coupons/CouponRedeemWorker.h"

namespace Brenvik::Velmora {

using Engine::Json;

std::string Coupon::ToString() const {
    return Engine::Format("[Coupon: Code={0}, RewardIdAmount={1}]", code,
                          rewardIdAmounts.Exists() ? rewardIdAmounts.ToText() : "");
}

void CouponManager::Init() {
    redeemedCouponCount = UserPrefs::GetInt(RedeemedCouponCountPrefKey);
    // The grid may have been loaded before this listener exists, so its present content is read
    // here and only later changes come through the event.
    if (gridManager->Ready()) OnGridUpdate(gridManager->JsonData());
    eventBus->AddListener(CommonEvent::GridChanged, this, &CouponManager::OnGridChanged);
}

void CouponManager::OnGridChanged(Engine::Value grid) {
    // A value that holds no JSON document leaves the limit and the switch as they were.
    if (const auto document = grid.Record<Json>()) OnGridUpdate(*document);
}

void CouponManager::OnGridUpdate(const Json& grid) {
    couponCountRedeemLimit = grid["ext"]["cUL"].AsInt();
    isCouponRedeemButtonEnabled = grid["ext"]["rCE"].AsBool();
}

void CouponManager::PostRedeemCoupon(const std::string& couponCode, const TaskFeedback<Coupon>& feedback) {
    Assert::HasText(couponCode, "couponCode");
    if (!gridManager->Ready()) {
        // The start is announced even though nothing is sent, so the caller sees the same order of
        // start and end as in a real request.
        feedback.OnStart();
        feedback.OnCancel();
        return;
    }
    // After a kill the next start asks again: the code may not have reached the backend.
    std::vector<std::string> codes = UnansweredCodes();
    // A code that is sent again after a failure is already listed and isn't added twice.
    if (std::ranges::count(codes, couponCode) == 0) {
        codes.push_back(couponCode);
        UserPrefs::SetJson(UnansweredCodesPrefKey, SimpleJsonUtils::CreateJsonArray(codes));
    }
    // The request goes out only once the list is saved. Otherwise a kill after sending could lose
    // a code that the backend has already used up.
    if (!UserPrefs::Save()) {
        feedback.OnStart();
        feedback.OnError(std::make_exception_ptr(Engine::InvalidOperationError("the game can't be saved")));
        return;
    }
    const auto onFinish = [this, couponCode, feedback](const Json& reply) {
        // The code isn't forgotten here: the reward is still to be granted, and
        // `AddRedeemedCoupon` closes the matter.
        feedback.OnFinish(ParseCoupon(couponCode, reply));
    };
    const auto onError = [this, couponCode, feedback](std::exception_ptr error) {
        // Only a refusal is final. After a timeout or a server error the code stays listed, since
        // the backend may have accepted it.
        if (CouponRedeemWorker::IsRefusal(error)) ForgetCode(couponCode);
        feedback.OnError(error);
    };
    const TaskFeedback<Json> replyFeedback([feedback] { feedback.OnStart(); }, [feedback] { feedback.OnCancel(); },
                                           Engine::Callback<Json>(this, onFinish),
                                           Engine::Callback<std::exception_ptr>(this, onError));
    couponRedeemWorker->PostRedeemCoupon(couponCode, AppPlugin::Uid(), AppPlugin::ServerBaseUrl(),
                                         AppPlugin::FormattedCommonQueryParams(), replyFeedback);
}

Coupon CouponManager::ParseCoupon(const std::string& code, const Json& reply) const {
    // A reply of {"r": {"coins": 50}} gives the amounts {"coins": 50}. If "r" is absent or no
    // object, the coupon has no amounts but is still returned.
    return {code, reply["r"].IsObject() ? reply["r"] : Json()};
}

std::vector<std::string> CouponManager::UnansweredCodes() const {
    const auto stored = SimpleJsonUtils::CreateList(UserPrefs::GetJson(UnansweredCodesPrefKey));
    std::vector<std::string> codes = stored.value_or(std::vector<std::string>());
    std::erase_if(codes, Engine::IsBlank); // one that was spoilt mustn't keep the others from being sent
    return codes;
}

void CouponManager::ForgetCode(const std::string& code) {
    std::vector<std::string> codes = UnansweredCodes();
    std::erase(codes, code);
    UserPrefs::SetJson(UnansweredCodesPrefKey, SimpleJsonUtils::CreateJsonArray(codes));
}

void CouponManager::AddRedeemedCoupon(const Coupon& coupon) {
    ForgetCode(coupon.code);
    // The sum stops at the top of the range. If it wrapped to a negative number,
    // `CanRedeemCoupons` would let the player start over.
    redeemedCouponCount = Engine::SaturatedSum(redeemedCouponCount, 1);
    UserPrefs::SetInt(RedeemedCouponCountPrefKey, redeemedCouponCount);
    UserPrefs::Save();
}

}
