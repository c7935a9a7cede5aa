#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "monetisation/purchases/IapPack.h"

namespace Brenvik::Velmora {

/// What is being sold. It is saved before the store is asked, so that a completion at any later time is granted as it
/// was sold.
struct ProcessingPurchase {
    static constexpr const char* SpecialOfferProcessingId = "specialOffer";
    static constexpr const char* ShopItemProcessingId = "shopItem";
    static constexpr const char* SpecialOfferTypeId = "special-offer";
    static constexpr const char* ShopItemTypeId = "shop-item";

    std::string processingId; // says who grants it
    std::string typeId;       // for the store; may be empty
    std::string iapId;
    Engine::DateTime startTime, finishTime; // UTC; the smallest date until then
    Engine::Json data;                      // the seller's
    /// Sold as the same product before, and not broken off: its payment may still be on its way. The one that was
    /// granted last comes behind those.
    std::shared_ptr<ProcessingPurchase> earlier;

    /// Throws ArgumentError without a processing id, an IAP id or data.
    ProcessingPurchase(std::string processingId, std::string typeId, std::string iapId, Engine::Json data,
                       Engine::DateTime startTime = {}, Engine::DateTime finishTime = {});

    void UpdateStartTime(const Engine::DateTime& time) { startTime = time; }
    void UpdateFinishTime(const Engine::DateTime& time) { finishTime = time; }
    bool IsFinished() const { return finishTime != Engine::DateTime::Least; }
    std::string ToString() const;
};

/// The latest purchase of each IAP id.
using ProcessingPurchases = std::map<std::string, std::shared_ptr<ProcessingPurchase>>;

/// The store's report of a completed purchase.
struct RewardingPurchase {
    IapPack iapPack;
    std::string transactionId;
    double price = 0;
    std::string currencyId; // of the price
    std::string receiptData;
    std::string payload;
};

/// The saved form of purchases.
namespace ProcessingPurchaseParser {
/// A damaged entry is logged and left out.
ProcessingPurchases ToPurchases(const Engine::Json& array);
/// Throws ArgumentError for a damaged entry.
ProcessingPurchase ToPurchase(const Engine::Json& node);
Engine::Json ToJson(const ProcessingPurchases& purchases);
}

}
