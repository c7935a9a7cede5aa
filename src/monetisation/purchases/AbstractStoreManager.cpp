/*
 * Stands between the store plugin and the purchasing manager. `StartBuying` notes what was asked
 * and when, and the plugin's answer comes back through `OnBuyComplete` or `OnBuyFail`. A completed
 * purchase is rewarded at once if `CanReward` allows it, otherwise it waits in a list that is
 * tried again when the app starts or resumes and when the hold changes.
 */
#include "monetisation/purchases/AbstractStoreManager.h"

#include "core/logging/KvLog.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "monetisation/purchases/PurchasingManager.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "monetisation/purchases/StorePlugin.h"

namespace Brenvik::Velmora {

void AbstractStoreManager::OnAppStartOrResume() {
    // Set before `RewardWaiting`, since `CanReward` refuses everything until then.
    hasAppStarted = true;
    askedAt.clear();
    RewardWaiting();
    StartLoadingStoreData(false);
}

void AbstractStoreManager::HoldPurchases(bool hold) {
    arePurchasesHeld = hold;
    RewardWaiting();
}

// A purchase asked for in this start needs only a started app and no hold. One from an earlier
// start may also have to wait, depending on the seconds since the store told of it.
bool AbstractStoreManager::CanReward(const Completion& completion) const {
    if (!hasAppStarted || arePurchasesHeld) return false;
    return !completion.isFromEarlierStart || !MustEarlierPurchaseWait(Engine::Clock::SinceStart() - completion.toldAt);
}

void AbstractStoreManager::RewardWaiting() {
    if (waitingCompletions.empty()) return;
    // The list is emptied first, so a reward that leads back here or adds a completion doesn't
    // disturb the loop. `CanReward` is asked anew for each, so if one reward sets a hold, the
    // later ones go back in their old order.
    for (const Completion& completion : std::exchange(waitingCompletions, {}))
        if (CanReward(completion))
            Engine::Guarded("a late purchase", completion.reward);
        else
            waitingCompletions.push_back(completion);
}

bool AbstractStoreManager::StartLoadingStoreData(bool force) {
    // `force` reloads data that is ready but can't replace a missing store.
    if ((!force && storeIapPackManager->Ready()) || !StorePlugin::IsStoreAvailable()) return false;
    storePlugin->StartLoadingStoreData(StoreIapIds());
    return true;
}

/// Of an answer for which it was asked then.
static bool IsExpected(double askedAt) {
    constexpr double MostSeconds = 10;
    // Asked at second 100, an answer is expected until just before second 110.
    return Engine::Clock::SinceStart() < askedAt + MostSeconds;
}

bool AbstractStoreManager::OwesAnswer(const std::string& iapId) const {
    // A completion that waits for its reward counts without a time limit, unlike a mere request.
    if (std::ranges::count(waitingCompletions, iapId, &Completion::iapId) > 0) return true;
    const auto asked = askedAt.find(iapId);
    return asked != askedAt.end() && IsExpected(asked->second);
}

bool AbstractStoreManager::OwesAnswer() const { return lastAskedAt && IsExpected(*lastAskedAt); }

void AbstractStoreManager::StartBuying(const StoreIapPack& pack, const std::string& typeId,
                                       const Engine::Json& configuration) {
    // All marks are set before the plugin is called, so an answer that arrives during the call
    // finds them and isn't taken for a purchase from an earlier start.
    askedInThisStart.insert(pack.id);
    askedAt[pack.id] = Engine::Clock::SinceStart();
    lastAskedAt = askedAt[pack.id];
    storePlugin->StartBuying(pack.id, typeId, configuration.Exists() ? configuration.ToQuotedText() : "");
}

void AbstractStoreManager::ConfirmPurchaseProcessed(const std::string& iapId, const std::string& receiptData) {
    storePlugin->ConfirmPurchaseProcessed(iapId, receiptData);
}

void AbstractStoreManager::RestorePurchases() { storePlugin->StartRestoring(); }

void AbstractStoreManager::OnStoreDataLoad(const std::string& data) { storeIapPackManager->Load(data); }

void AbstractStoreManager::OnBuyComplete(const std::string& purchaseId, const std::string& transactionId, double price,
                                         const std::string& currencyId, const std::string& receiptData,
                                         const std::string& payload) {
    askedAt.erase(purchaseId);
    lastAskedAt.reset();
    // Captures copies of the texts, as the reward may run long after this call's references have
    // ended.
    const auto reward = [=, this] {
        purchasingManager->RewardPurchase(purchaseId, transactionId, price, currencyId, receiptData, payload);
    };
    const Completion completion{purchaseId, reward, !askedInThisStart.contains(purchaseId),
                                Engine::Clock::SinceStart()};
    if (CanReward(completion))
        reward();
    else
        waitingCompletions.push_back(completion);
}

void AbstractStoreManager::OnBuyFail(const std::string& purchaseId, const std::string& errorId) {
    askedAt.erase(purchaseId);
    lastAskedAt.reset();
    // Comes before the error is looked at, so the purchase is broken off even when an unknown
    // error id throws below.
    purchasingManager->BreakOffPurchase(purchaseId);
    if (errorId == BuyCanceledErrorId) return OnBuyCancel(purchaseId);
    if (errorId == BuyFailureErrorId) return OnBuyError(purchaseId);
    throw Engine::ArgumentError("Unknown errorId: " + errorId);
}

void AbstractStoreManager::OnBuyError(const std::string& purchaseId) {
    KvLog::ErrorT("StoreManager", "Failed buying of IAP {0}", purchaseId);
}

}
