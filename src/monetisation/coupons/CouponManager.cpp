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
    const bool wasSentBefore = IsStored(UnansweredCodesPrefKey, couponCode);
    if (!wasSentBefore) {
        codes.push_back(couponCode);
        StoreCodes(UnansweredCodesPrefKey, codes);
        UserPrefs::Save();
    }
    const auto onFinish = [this, couponCode, feedback](const Json& reply) {
        if (!IsStored(UnansweredCodesPrefKey, couponCode))
            return feedback.OnCancel(); // sent twice, and granted for the other one
        feedback.OnFinish(ParseCoupon(couponCode, reply));
    };
    const auto onError = [this, couponCode, feedback, wasSentBefore, onFinish](std::exception_ptr error) {
        const std::optional<Json> refusal = CouponRedeemWorker::GetRefusal(error);
        // Used, but by this player, whom the answer never reached.
        const bool wasGranted = IsStored(RedeemedCodesPrefKey, couponCode);
        if (refusal && wasSentBefore && !wasGranted && (*refusal)["pRs"].Exists()) return onFinish(*refusal);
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

std::vector<std::string> CouponManager::StoredCodes(const char* key) const {
    const auto stored = SimpleJsonUtils::CreateList(UserPrefs::GetJson(key));
    std::vector<std::string> codes = stored.value_or(std::vector<std::string>());
    std::erase_if(codes, Engine::IsBlank); // one that was spoilt mustn't keep the others from being sent
    return codes;
}

void CouponManager::StoreCodes(const char* key, const std::vector<std::string>& codes) {
    UserPrefs::SetJson(key, SimpleJsonUtils::CreateJsonArray(codes));
}

bool CouponManager::IsStored(const char* key, const std::string& code) const {
    return std::ranges::count(StoredCodes(key), code) > 0;
}

void CouponManager::ForgetCode(const std::string& code) {
    std::vector<std::string> codes = UnansweredCodes();
    std::erase(codes, code);
    StoreCodes(UnansweredCodesPrefKey, codes);
}

void CouponManager::AddRedeemedCoupon(const Coupon& coupon) {
    ForgetCode(coupon.code);
    std::vector<std::string> codes = StoredCodes(RedeemedCodesPrefKey);
    codes.push_back(coupon.code);
    StoreCodes(RedeemedCodesPrefKey, codes);
    redeemedCouponCount = Engine::SaturatedSum(redeemedCouponCount, 1);
    UserPrefs::SetInt(RedeemedCouponCountPrefKey, redeemedCouponCount);
    UserPrefs::Save();
}

}
