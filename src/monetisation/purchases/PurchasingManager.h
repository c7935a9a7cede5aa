#pragma once

#include "engine/objects/Object.h"
#include "monetisation/purchases/ProcessingPurchase.h"

namespace Brenvik::Velmora {

class AbstractStoreManager;
class PurchasingWorker;

/// Takes a purchase with money from the seller to the store, and from the store's answer to the subclass that grants
/// it. What the store reports for an IAP id is the latest purchase that hasn't been granted or broken off; none ever
/// expires, since some pay in cash, days later.
class PurchasingManager : public Engine::Object {
public:
    Engine::Wired<AbstractStoreManager> storeManager;
    Engine::Wired<PurchasingWorker> purchasingWorker;

    /// Loads the saved purchases, and grants nothing.
    virtual void Init();
    const ProcessingPurchases& IapIdProcessingPurchases() const { return iapIdProcessingPurchases; }
    /// None for an id that the app doesn't sell.
    virtual const IapPack* FindIap(const std::string& iapId) const = 0;

    /// Writes the purchase to the disk, then asks the store. While that still owes the answer for the same product, it
    /// does nothing: a second tap would be a second payment. Throws ArgumentError without a store pack.
    void StartBuyingPurchase(ProcessingPurchase purchase, const std::shared_ptr<const StoreIapPack>& storeIap);
    /// The player has closed the store's sheet, or the store has refused: an earlier purchase may still be paid.
    void BreakOffPurchase(const std::string& iapId);
    /// True when it was granted. An unknown id throws ArgumentError, but not in a release build.
    virtual bool RewardPurchase(const std::string& iapId, const std::string& transactionId, double price,
                                const std::string& currencyId, const std::string& receiptData,
                                const std::string& payload);
    virtual bool RewardPurchase(const RewardingPurchase& rewarding);

protected:
    // Both grant, save and confirm to the store. False leaves the purchase unfinished.
    virtual bool ProcessPurchase(const ProcessingPurchase& purchase, const RewardingPurchase& rewarding) = 0;
    virtual bool ProcessNonConsumablePurchase(const RewardingPurchase& rewarding) = 0;

private:
    void LoadOldProcessingSpecialOffers();
    bool SaveProcessingPurchases(bool write, bool flush);

    ProcessingPurchases iapIdProcessingPurchases;
};

}
