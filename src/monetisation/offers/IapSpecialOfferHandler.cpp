/*
 * Runs a special offer that sells a store pack at a discount. The store packs for the original and
 * the discount id are looked up on first use and kept until the store reports loaded packs or the
 * offer is invalidated. Validate looks at the discount side before the general checks, and Buy
 * hands the purchase to PurchasingManager.
 */
#include "monetisation/offers/IapSpecialOfferHandler.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "core/events/EventBus.h"
#include "core/util/Assert.h"
#include "monetisation/purchases/PurchasingManager.h"

namespace Brenvik::Velmora {

void IapSpecialOfferHandler::Init() {
    eventBus->AddListener(CommonEvent::StoreIapPacksLoaded, this, &IapSpecialOfferHandler::OnStoreIapChange);
}

void IapSpecialOfferHandler::OnDestroy() {
    SpecialOfferHandler::OnDestroy();
    // Must name the same event, object and method as Init, so that the listener doesn't outlive
    // the handler.
    eventBus->RemoveListener(CommonEvent::StoreIapPacksLoaded, this, &IapSpecialOfferHandler::OnStoreIapChange);
}

void IapSpecialOfferHandler::OnStoreIapChange(Engine::Value) {
    // With both dropped, the next call of each getter looks its pack up again by id.
    validOriginalStoreIapPack = nullptr;
    validDiscountStoreIapPack = nullptr;
}

void IapSpecialOfferHandler::Invalidate() {
    SpecialOfferHandler::Invalidate();
    OnStoreIapChange(Engine::Value());
}

std::shared_ptr<const StoreIapPack> IapSpecialOfferHandler::OriginalStoreIapPack() {
    // A failed lookup leaves null and is tried again on the next call; a found pack is kept.
    if (!validOriginalStoreIapPack) validOriginalStoreIapPack = GetValidStoreIap(iapSpecialOffer->originalIapPackId);
    return validOriginalStoreIapPack;
}

std::shared_ptr<const StoreIapPack> IapSpecialOfferHandler::DiscountStoreIapPack() {
    if (!validDiscountStoreIapPack) validDiscountStoreIapPack = GetValidStoreIap(iapSpecialOffer->discountIapPackId);
    return validDiscountStoreIapPack;
}

// Gives the first problem found as text. These checks pass over a missing original pack, since Buy
// needs just the discount one.
std::optional<std::string> IapSpecialOfferHandler::Validate() {
    if (!DiscountIapPack()) return "Unknown discount IAP ID";
    if (!DiscountStoreIapPack()) return "Unknown discount store IAP ID";
    return SpecialOfferHandler::Validate();
}

void IapSpecialOfferHandler::Describe(IBigQueryEventBuilder& event) const {
    SpecialOfferHandler::Describe(event);
    event.SetP5(iapSpecialOffer->discountIapPackId);
}

void IapSpecialOfferHandler::Buy() {
    // Both forms of the pack have to be there: the purchase takes its id from the first, and the
    // purchasing manager gets the second.
    Assert::State(DiscountIapPack() != nullptr, "DiscountIapPack must be valid");
    Assert::State(DiscountStoreIapPack() != nullptr, "DiscountStoreIapPack must be valid");
    const ProcessingPurchase purchase(ProcessingPurchase::SpecialOfferProcessingId,
                                      ProcessingPurchase::SpecialOfferTypeId, DiscountIapPack()->id, OfferToJson());
    purchasingManager->StartBuyingPurchase(purchase, DiscountStoreIapPack());
}

void ScreenIapSpecialOfferHandler::Init() {
    // The base comes first, so the listener for loaded packs is in place before the images are
    // prepared.
    IapSpecialOfferHandler::Init();
    PrepareImages();
}

}
