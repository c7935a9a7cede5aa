/*
 * Runs a shop item during the game: fetches its picture, checks whether it can be sold, and starts
 * the purchase. App packs are looked up on each call, while store packs are kept once found, until
 * `Invalidate`. Overrides of `Validate`, `Invalidate` and `Describe` have to call their base, or
 * its checks, caches or analytics fields are left out.
 */
#include "monetisation/shop/ShopItemHandler.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "core/util/Assert.h"
#include "monetisation/promotions/PromoCreativeImageHandlerPool.h"
#include "monetisation/promotions/RemoteImagesHandler.h"
#include "monetisation/purchases/PurchasingManager.h"
#include "monetisation/shop/ShopItemParser.h"

namespace Brenvik::Velmora {

using Engine::IsBlank;

bool ShopItemHandler::MatchesScreenId(std::string_view screenId) const {
    const auto isAny = [](std::string_view id) { return IsBlank(id) || id == "*"; };
    // A wildcard on either side is enough. An item for "shop" matches "shop", "*" and a blank id,
    // but not "lobby".
    return isAny(shopItem->screenId) || isAny(screenId) || screenId == shopItem->screenId;
}

bool ShopItemHandler::IsBackgroundImageReady() const {
    return backgroundImageHandler && backgroundImageHandler->IsReady();
}

void ShopItemHandler::Init() {
    // Without a URL there is no image handler, and `IsBackgroundImageReady` stays false.
    if (IsBlank(shopItem->backgroundImageUrl)) return;
    backgroundImageHandler =
        imagesHandlerPool->GetOrCreate(shopItem->backgroundImageUrl, RemoteImagesHandler::CacheDirPath());
    backgroundImageHandler->PrepareAsync({}, false);
}

void ShopItemHandler::OnShow(IBigQueryEventBuilder* event) const {
    if (event) Describe(*event);
}

void ShopItemHandler::OnProcessStart(IBigQueryEventBuilder* event) const {
    if (event) Describe(*event);
}

// The item goes back to the parser it came with, since `ToJson` takes only items of the class
// which that parser makes.
Engine::Json ShopItemHandler::ItemToJson() const { return parser.ToJson(*shopItem); }

std::string ShopItemHandler::ToString() const {
    return Engine::Format("[ShopItemHandler: IsBackgroundImageReady={0}, {1}]", IsBackgroundImageReady(),
                          shopItem->ToString());
}

std::shared_ptr<const StoreIapPack> IapShopItemHandler::GetStoreIapPack() {
    // A missing pack isn't remembered, so an item asked about too early finds its pack once the
    // store is ready, even without `Invalidate`.
    if (!validStoreIapPack) validStoreIapPack = GetValidStoreIap(iapShopItem->iapId);
    return validStoreIapPack;
}

void IapShopItemHandler::Buy() {
    // Both checks come before the purchase is made, because the code below dereferences the app's
    // pack.
    Assert::State(GetIapPack() != nullptr, "IapPack must be valid");
    Assert::State(GetStoreIapPack() != nullptr, "StoreIapPack must be valid");
    // The purchase carries the item in its saved form, from which a parser can rebuild it without
    // this handler.
    const ProcessingPurchase purchase(ProcessingPurchase::ShopItemProcessingId, ProcessingPurchase::ShopItemTypeId,
                                      GetIapPack()->id, ItemToJson());
    purchasingManager->StartBuyingPurchase(purchase, GetStoreIapPack());
}

std::optional<std::string> IapShopItemHandler::Validate() {
    if (!GetIapPack()) return "Unknown IAP ID";
    if (!GetStoreIapPack()) return "Unknown store IAP ID";
    return ShopItemHandler::Validate();
}

void IapShopItemHandler::Invalidate() {
    ShopItemHandler::Invalidate();
    validStoreIapPack = nullptr;
}

void IapShopItemHandler::Describe(IBigQueryEventBuilder& event) const {
    ShopItemHandler::Describe(event);
    event.SetP5(iapShopItem->iapId);
}

std::shared_ptr<const StoreIapPack> DiscountIapShopItemHandler::OriginalStoreIapPack() {
    if (!validOriginalStoreIapPack) validOriginalStoreIapPack = GetValidStoreIap(discountIapShopItem->originalIapId);
    return validOriginalStoreIapPack;
}

std::optional<std::string> DiscountIapShopItemHandler::Validate() {
    // The original pack must be known to the app and to the store, though it isn't the one being
    // bought.
    if (!OriginalIapPack()) return "Unknown original IAP ID";
    if (!OriginalStoreIapPack()) return "Unknown original store IAP ID";
    return IapShopItemHandler::Validate();
}

void DiscountIapShopItemHandler::Invalidate() {
    IapShopItemHandler::Invalidate();
    validOriginalStoreIapPack = nullptr;
}

std::optional<std::string> UpsellIapShopItemHandler::Validate() {
    // Only the app has to know the original pack. Unlike a discount, an upsell stays valid when
    // the store doesn't sell it.
    return OriginalIapPack() ? IapShopItemHandler::Validate() : "Unknown original IAP ID";
}

}
