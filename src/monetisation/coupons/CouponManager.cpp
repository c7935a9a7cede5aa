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
    if (gridManager->Ready()) OnGridUpdate(gridManager->JsonData());
    eventBus->AddListener(CommonEvent::GridChanged, this, &CouponManager::OnGridChanged);
}

void CouponManager::OnGridChanged(Engine::Value grid) {
    if (const auto document = grid.Record<Json>()) OnGridUpdate(*document);
}

void CouponManager::OnGridUpdate(const Json& grid) {
    couponCountRedeemLimit = grid["ext"]["cUL"].AsInt();
    isCouponRedeemButtonEnabled = grid["ext"]["rCE"].AsBool();
}

void CouponManager::PostRedeemCoupon(const std::string& couponCode, const TaskFeedback<Coupon>& feedback) {
    Assert::HasText(couponCode, "couponCode");
    if (!gridManager->Ready()) {
        feedback.OnStart();
        feedback.OnCancel();
        return;
    }
    // A kill before the answer would cost the player the coupon: the backend counts it as used.
    std::vector<std::string> codes = UnansweredCodes();
    const bool wasSentBefore = IsUnanswered(couponCode);
    if (!wasSentBefore) {
        codes.push_back(couponCode);
        UserPrefs::SetJson(UnansweredCodesPrefKey, SimpleJsonUtils::CreateJsonArray(codes));
        UserPrefs::Save();
    }
    const auto onFinish = [this, couponCode, feedback](const Json& reply) {
        if (!IsUnanswered(couponCode)) return feedback.OnCancel(); // sent twice, and granted for the other one
        feedback.OnFinish(ParseCoupon(couponCode, reply));
    };
    const auto onError = [this, couponCode, feedback, wasSentBefore, onFinish](std::exception_ptr error) {
        const std::optional<Json> refusal = CouponRedeemWorker::GetRefusal(error);
        // Used, but by this player, whom the answer never reached.
        if (refusal && wasSentBefore && (*refusal)["pRs"].Exists()) return onFinish(*refusal);
        if (refusal) ForgetCode(couponCode);
        feedback.OnError(error);
    };
    const TaskFeedback<Json> replyFeedback([feedback] { feedback.OnStart(); }, [feedback] { feedback.OnCancel(); },
                                           Engine::Callback<Json>(this, onFinish),
                                           Engine::Callback<std::exception_ptr>(this, onError));
    couponRedeemWorker->PostRedeemCoupon(couponCode, AppPlugin::Uid(), AppPlugin::ServerBaseUrl(),
                                         AppPlugin::FormattedCommonQueryParams(), replyFeedback);
}

Coupon CouponManager::ParseCoupon(const std::string& code, const Json& reply) const {
    return {code, reply["r"].IsObject() ? reply["r"] : Json()};
}

std::vector<std::string> CouponManager::UnansweredCodes() const {
    const auto stored = SimpleJsonUtils::CreateList(UserPrefs::GetJson(UnansweredCodesPrefKey));
    std::vector<std::string> codes = stored.value_or(std::vector<std::string>());
    std::erase_if(codes, Engine::IsBlank); // one that was spoilt mustn't keep the others from being sent
    return codes;
}

bool CouponManager::IsUnanswered(const std::string& code) const {
    return std::ranges::count(UnansweredCodes(), code) > 0;
}

void CouponManager::ForgetCode(const std::string& code) {
    std::vector<std::string> codes = UnansweredCodes();
    std::erase(codes, code);
    UserPrefs::SetJson(UnansweredCodesPrefKey, SimpleJsonUtils::CreateJsonArray(codes));
}

void CouponManager::AddRedeemedCoupon(const Coupon& coupon) {
    ForgetCode(coupon.code);
    redeemedCouponCount = Engine::SaturatedSum(redeemedCouponCount, 1);
    UserPrefs::SetInt(RedeemedCouponCountPrefKey, redeemedCouponCount);
    UserPrefs::Save();
}

}
