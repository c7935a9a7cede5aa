#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

struct RewardingPurchase;

/// Keeps purchases in the preferences: those in progress, and the transactions that were granted.
class PurchasingWorker : public Engine::Object {
public:
    static constexpr const char* OldProcessingSpecialOffers = "SpecialOffers.ProcessingSpecialOffers";
    static constexpr const char* ProcessingPurchasesPrefKey = "PurchasingWorker.ProcessingPurchases";
    static constexpr const char* GrantedTransactionsPrefKey = "PurchasingWorker.GrantedTransactions";

    Engine::Json LoadOldProcessingSpecialOffers() const;
    Engine::Json LoadProcessingPurchases() const;
    /// Stores them. With `write` they also reach the disk: at once with `flush`, and otherwise a moment later. False if
    /// they had to be there at once and aren't.
    bool SaveProcessingPurchases(const Engine::Json& array, bool write, bool flush);

    /// Whether it is among the latest granted transactions. One without an id is known by its receipt.
    bool WasGranted(const RewardingPurchase& purchase) const;
    /// The caller saves, together with what was granted.
    void MarkGranted(const RewardingPurchase& purchase);
};

}
