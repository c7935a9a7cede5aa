/*
 * Turns the reply to a redeemed coupon into rewards. `GiveCouponRewards` walks the reply's list,
 * `GiveReward` sorts each entry by its type into currency or outfit, and then the coupon is
 * recorded and reported. `AskAgain` sends unanswered codes down the same path, so a late answer
 * grants what a prompt one would.
 */
#include "economy/coupons/VqCouponManager.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "core/util/Entries.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/purchases/StoreManager.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/time/Clock.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using Engine::Json;

static constexpr const char* CouponSource = "coupon";

Coupon VqCouponManager::ParseCoupon(const std::string& code, const Json& reply) const {
    // Rewards are looked up by key, so a reply that is no object is replaced by an empty value.
    return {code, reply.IsObject() ? reply : Json()};
}

Engine::Routine VqCouponManager::AskAgain() {
    co_await Engine::Until(
        [&] { return !gameStateManager->storeManager->MustEarlierPurchaseWait(Engine::Clock::SinceStart()); });
    // The codes are collected after the wait, so the list is as it stands then, not as it was at
    // the start.
    for (const std::string& code : UnansweredCodes())
        PostRedeemCoupon(code, {nullptr, [this](const Coupon& coupon) { GiveCouponRewards(coupon); }, nullptr});
}

void VqCouponManager::GiveCouponRewards(const Coupon& coupon) {
    const std::string stateName = gameStateManager->IsActive() ? gameStateManager->CurrentState()->Tag() : "";
    // Lives until the function returns, so its scope spans the grants and the record of the
    // coupon.
    const UserPrefs::OneSave oneSave;
    ForEachEntry(coupon.rewardIdAmounts["pRs"], "rewards of a coupon",
                 [&](const Json& reward) { GiveReward(reward, stateName); });
    AddRedeemedCoupon(coupon);
    bqTracker->AddCouponEvent(stateName, "enter-code");
}

void VqCouponManager::GiveReward(const Json& reward, const std::string& stateName) {
    Assert::IsTrue(reward.IsObject(), "It is no object");
    const std::string type = reward["t"].AsText();
    const std::string id = reward["v"].AsText();
    if (type == "CURRENCY")
        GiveCurrency(id, reward["a"].AsInt(), stateName);
    else if (type == "UNLOCK")
        GiveOutfit(id);
}

void VqCouponManager::GiveCurrency(const std::string& id, int amount, const std::string& stateName) {
    purchaseHelper->GiveCurrency(id, amount, CouponSource, stateName);
    if (amount > 0) rewardsManager->QueueReward(id, amount, CouponSource);
}

void VqCouponManager::GiveOutfit(const std::string& skinId) {
    CharacterManager& characters = *gameStateManager->characterManager;
    // Looked up before the unlock, so an unknown id stops the grant before anything changes.
    SkinProgressionState& skin = characters.GetSkinProgressionStateBySkinId(skinId); // throws for an unknown one
    characters.UnlockFullSkin(skinId, CouponSource);
    characters.SkinProgressionStateChangeWasSeen(skin);
}

}
