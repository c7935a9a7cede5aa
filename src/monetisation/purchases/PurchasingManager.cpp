#include "monetisation/purchases/PurchasingManager.h"

#include "core/util/Assert.h"
#include "core/util/BuildConfig.h"
#include "engine/time/Clock.h"
#include "monetisation/purchases/AbstractStoreManager.h"
#include "monetisation/purchases/PurchasingWorker.h"

namespace Brenvik::Velmora {

using Engine::Json;

void PurchasingManager::Init() {
    iapIdProcessingPurchases = ProcessingPurchaseParser::ToPurchases(purchasingWorker->LoadProcessingPurchases());
    LoadOldProcessingSpecialOffers();
}

// Older versions kept offers under a key of their own. A purchase in the newer form goes first.
void PurchasingManager::LoadOldProcessingSpecialOffers() {
    for (const Json& offer : purchasingWorker->LoadOldProcessingSpecialOffers().Items()) {
        const std::string iapId = offer["diapid"].AsText();
        if (Engine::IsBlank(iapId) || iapIdProcessingPurchases.contains(iapId)) continue;
        iapIdProcessingPurchases[iapId] = std::make_shared<ProcessingPurchase>(
            ProcessingPurchase::SpecialOfferProcessingId, ProcessingPurchase::SpecialOfferTypeId, iapId, offer);
    }
}

void PurchasingManager::SaveProcessingPurchases(bool write, bool flush) {
    purchasingWorker->SaveProcessingPurchases(ProcessingPurchaseParser::ToJson(iapIdProcessingPurchases), write, flush);
}

void PurchasingManager::StartBuyingPurchase(ProcessingPurchase purchase,
                                            const std::shared_ptr<const StoreIapPack>& storeIap) {
    Assert::NotNull(storeIap, "storeIap");
    if (storeManager->OwesAnswer(storeIap->id)) return;
    purchase.UpdateStartTime(Engine::Clock::UtcNow());
    iapIdProcessingPurchases[purchase.iapId] = std::make_shared<ProcessingPurchase>(purchase);
    SaveProcessingPurchases(true, true);
    if (Engine::IsBlank(purchase.typeId))
        storeManager->StartBuying(*storeIap, "", Json());
    else
        storeManager->StartBuying(*storeIap, purchase.typeId, purchase.data);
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
    if (found == iapIdProcessingPurchases.end())
        return !rewarding.iapPack.isConsumable && ProcessNonConsumablePurchase(rewarding);

    const auto purchase = found->second; // a listener may start the next purchase of this product
    if (!ProcessPurchase(*purchase, rewarding)) return false;
    purchase->UpdateFinishTime(Engine::Clock::UtcNow());
    SaveProcessingPurchases(true, false);
    return true;
}

}
