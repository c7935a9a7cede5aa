/*
 * Keeps the record of what is being sold and matches the store's completions to it. Init loads the
 * map that the other methods change. A sale is put at the head of its product's chain and saved
 * before the store is asked; a completion is granted from the head, and the chain is then put in
 * order and saved again. Breaking off a sale brings an earlier unfinished one back to the head.
 */
#include "monetisation/purchases/PurchasingManager.h"

#include "core/util/Assert.h"
#include "core/util/BuildConfig.h"
#include "engine/time/Clock.h"
#include "monetisation/purchases/AbstractStoreManager.h"
#include "monetisation/purchases/PurchasingWorker.h"

namespace Brenvik::Velmora {

using Engine::Json;

/// The latest of a product's purchases whose payment may still be on its way, but for those of the same goods.
static std::shared_ptr<ProcessingPurchase> LatestUnpaid(const std::shared_ptr<ProcessingPurchase>& latest,
                                                        const Json& sameGoods = {}) {
    if (!latest) return nullptr;
    // This changes the chain as it walks it: finished purchases and those of the same goods are
    // unlinked for good. C unfinished, B finished, A unfinished becomes C, A, and C is returned.
    latest->earlier = LatestUnpaid(latest->earlier, sameGoods);
    return latest->IsFinished() || latest->data.Same(sameGoods) ? latest->earlier : latest;
}

static ProcessingPurchase& OldestOf(ProcessingPurchase& latest) {
    return latest.earlier ? OldestOf(*latest.earlier) : latest;
}

void PurchasingManager::Init() {
    iapIdProcessingPurchases = ProcessingPurchaseParser::ToPurchases(purchasingWorker->LoadProcessingPurchases());
    LoadOldProcessingSpecialOffers();
}

// Older versions kept offers under a key of their own. A purchase in the newer form goes first.
void PurchasingManager::LoadOldProcessingSpecialOffers() {
    for (const Json& offer : purchasingWorker->LoadOldProcessingSpecialOffers().Items()) {
        const std::string iapId = offer["diapid"].AsText();
        // Among old offers with the same id the first one wins, as it is in the map when the next
        // is looked at.
        if (Engine::IsBlank(iapId) || iapIdProcessingPurchases.contains(iapId)) continue;
        // The whole offer becomes the seller's data. It is put in the map but not saved here; the
        // next save of the map writes it in the newer form.
        iapIdProcessingPurchases[iapId] = std::make_shared<ProcessingPurchase>(
            ProcessingPurchase::SpecialOfferProcessingId, ProcessingPurchase::SpecialOfferTypeId, iapId, offer);
    }
}

bool PurchasingManager::SaveProcessingPurchases(bool write, bool flush) {
    return purchasingWorker->SaveProcessingPurchases(ProcessingPurchaseParser::ToJson(iapIdProcessingPurchases), write,
                                                     flush);
}

void PurchasingManager::StartBuyingPurchase(ProcessingPurchase purchase,
                                            const std::shared_ptr<const StoreIapPack>& storeIap) {
    Assert::NotNull(storeIap, "storeIap");
    // This comes before any change to the map, so a repeated tap leaves the running sale as it
    // was.
    if (storeManager->OwesAnswer(storeIap->id)) return;
    purchase.UpdateStartTime(Engine::Clock::UtcNow());
    auto& latest = iapIdProcessingPurchases[purchase.iapId];
    // For a first sale `latest` is null here, which LatestUnpaid accepts. An unfinished sale of
    // the same goods is dropped from the chain, since the new one stands for it.
    purchase.earlier = LatestUnpaid(latest, purchase.data);
    latest = std::make_shared<ProcessingPurchase>(purchase);
    if (!SaveProcessingPurchases(true, true)) // what is paid would be lost with the game
        return storeManager->OnBuyFail(purchase.iapId, AbstractStoreManager::BuyFailureErrorId);
    // The seller's data goes to the store only along with a type id.
    if (Engine::IsBlank(purchase.typeId))
        storeManager->StartBuying(*storeIap, "", Json());
    else
        storeManager->StartBuying(*storeIap, purchase.typeId, purchase.data);
}

void PurchasingManager::BreakOffPurchase(const std::string& iapId) {
    const auto found = iapIdProcessingPurchases.find(iapId);
    if (found == iapIdProcessingPurchases.end() || found->second->IsFinished()) return;
    const auto earlier = found->second->earlier;
    // With no other unfinished sale behind it, the purchase stays at the head, so a completion
    // that still comes finds what was sold.
    if (!earlier || earlier->IsFinished()) return;
    found->second = earlier;
    SaveProcessingPurchases(true, false);
}

bool PurchasingManager::RewardPurchase(const std::string& iapId, const std::string& transactionId, double price,
                                       const std::string& currencyId, const std::string& receiptData,
                                       const std::string& payload) {
    if (const IapPack* pack = FindIap(iapId))
        return RewardPurchase(RewardingPurchase{*pack, transactionId, price, currencyId, receiptData, payload});
    if (BuildConfig::IsRelease()) return false;
    throw Engine::ArgumentError("Unknown IAP " + iapId);
}

bool PurchasingManager::RewardPurchase(const RewardingPurchase& rewarding) {
    const auto found = iapIdProcessingPurchases.find(rewarding.iapPack.id);
    // Without a saved sale nothing says which goods belong to a consumable, so it isn't granted.
    if (found == iapIdProcessingPurchases.end())
        return !rewarding.iapPack.isConsumable && ProcessNonConsumablePurchase(rewarding);

    const auto purchase = found->second; // a listener may start the next purchase of this product
    if (!ProcessPurchase(*purchase, rewarding)) return false;
    purchase->UpdateFinishTime(Engine::Clock::UtcNow());
    // The head is read from the map again, as granting may have put a newer sale there. Without an
    // unpaid one the finished purchase stays, and a further completion still reaches
    // ProcessPurchase with it.
    if (const auto unpaid = LatestUnpaid(found->second)) {
        found->second = unpaid;
        // The link is cut before the purchase goes to the end. If B is granted while A is unpaid,
        // A becomes the head with B behind it; were B still linked to A, the chain would be a loop
        // and saving it would never end.
        purchase->earlier = nullptr;
        OldestOf(*unpaid).earlier = purchase;
    }
    SaveProcessingPurchases(true, false);
    return true;
}

}
