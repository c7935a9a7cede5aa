#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

class PurchasingManager;
class StoreIapPackManager;
class StorePlugin;
struct StoreIapPack;

/// The app's only door to the phone's store. It grants nothing: completed purchases go to the purchasing manager.
class AbstractStoreManager : public Engine::Object {
public:
    static constexpr const char* BuyCanceledErrorId = "CANCELED";
    static constexpr const char* BuyFailureErrorId = "FAILURE";

    Engine::Wired<StorePlugin> storePlugin;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<PurchasingManager> purchasingManager;

    virtual std::vector<std::string> StoreIapIds() const = 0;

    /// Asks for the products unless they are loaded. Completions that come before the first call wait for it, since
    /// those who grant them may not have loaded their state yet.
    void OnAppStartOrResume();
    /// Purchases that are complete wait while they are held.
    void HoldPurchases(bool hold);
    void OnUpdate() { RewardWaiting(); }
    /// False when nothing was asked: the store is unavailable, or the products are loaded and it isn't forced.
    bool StartLoadingStoreData(bool force);
    /// Whether it still owes the answer for this product, or what was paid waits to be granted. After ten seconds
    /// without an answer, or once the app has been away, that is given up.
    bool OwesAnswer(const std::string& iapId) const;
    /// Whether it still owes the latest answer, by the same ten seconds of play: a phone shows its payment sheet while
    /// the app is away, and answers behind that.
    bool OwesAnswer() const;
    /// For the purchasing manager alone, which saves the purchase first.
    void StartBuying(const StoreIapPack& pack, const std::string& typeId, const Engine::Json& configuration);
    /// Tells the store that the purchase was granted. Until then it reports it again at every start.
    void ConfirmPurchaseProcessed(const std::string& iapId, const std::string& receiptData);
    void RestorePurchases();

    // The store's answers.
    void OnStoreDataLoad(const std::string& data);
    void OnBuyComplete(const std::string& purchaseId, const std::string& transactionId, double price,
                       const std::string& currencyId, const std::string& receiptData, const std::string& payload);
    /// Throws ArgumentError for an unknown error id.
    void OnBuyFail(const std::string& purchaseId, const std::string& errorId);

protected:
    /// Whether what was bought in an earlier start has to wait on, after so many seconds.
    virtual bool MustEarlierPurchaseWait(double /*seconds*/) const { return false; }
    virtual void OnBuyCancel(const std::string& /*purchaseId*/) {}
    virtual void OnBuyError(const std::string& purchaseId);

private:
    struct Completion {
        std::string iapId;
        std::function<void()> reward;
        bool isFromEarlierStart;
        double toldAt; // by the clock of frames
    };
    bool CanReward(const Completion& completion) const;
    void RewardWaiting();

    bool hasAppStarted = false, arePurchasesHeld = false;
    std::map<std::string, double> askedAt; // each product that the store owes an answer for, by the clock of frames
    std::optional<double> lastAskedAt;     // none once that is answered
    std::set<std::string> askedInThisStart;
    std::vector<Completion> waitingCompletions;
};

}
