#pragma once

#include "monetisation/sales/SaleHandler.h"
#include "monetisation/shop/ShopItem.h"

namespace Brenvik::Velmora {

class PromoCreativeImageHandler;
class ShopItemParser;

/// A live item of the shop.
class ShopItemHandler : public SaleHandler {
public:
    const std::shared_ptr<ShopItem> shopItem;

    /// Begins to fetch its picture.
    void Init() override;

    /// A blank id and "*" match every screen.
    bool MatchesScreenId(std::string_view screenId) const;
    bool IsBackgroundImageReady() const;

    // These fill an analytics event, if there is one.
    void OnShow(IBigQueryEventBuilder* event) const;
    void OnProcessStart(IBigQueryEventBuilder* event) const;

    Engine::Json ItemToJson() const;
    std::string ToString() const;

protected:
    ShopItemHandler(const std::shared_ptr<ShopItem>& item, const ShopItemParser& parser)
        : SaleHandler(item), shopItem(item), parser(parser) {}

private:
    const ShopItemParser& parser;
    std::shared_ptr<PromoCreativeImageHandler> backgroundImageHandler; // may be none
};

class IapShopItemHandler : public ShopItemHandler {
public:
    const std::shared_ptr<IapShopItem> iapShopItem;

    IapShopItemHandler(const std::shared_ptr<IapShopItem>& item, const ShopItemParser& parser)
        : ShopItemHandler(item, parser), iapShopItem(item) {}

    /// None if the app has no such pack.
    const IapPack* GetIapPack() const { return GetValidIap(iapShopItem->iapId); }
    /// None if the store doesn't sell it, or hasn't told its products yet.
    std::shared_ptr<const StoreIapPack> GetStoreIapPack();
    bool MatchesIapId(std::string_view iapId) const { return iapId == iapShopItem->iapId; }
    /// The outcome reaches the purchasing manager. Throws InvalidOperationError if either pack is missing.
    void Buy();

    std::optional<std::string> Validate() override;
    void Invalidate() override;

protected:
    void Describe(IBigQueryEventBuilder& event) const override;

private:
    std::shared_ptr<const StoreIapPack> validStoreIapPack;
};

class DiscountIapShopItemHandler : public IapShopItemHandler {
public:
    const std::shared_ptr<DiscountIapShopItem> discountIapShopItem;

    DiscountIapShopItemHandler(const std::shared_ptr<DiscountIapShopItem>& item, const ShopItemParser& parser)
        : IapShopItemHandler(item, parser), discountIapShopItem(item) {}

    const IapPack* OriginalIapPack() const { return GetValidIap(discountIapShopItem->originalIapId); }
    std::shared_ptr<const StoreIapPack> OriginalStoreIapPack();
    std::optional<std::string> Validate() override;
    void Invalidate() override;

private:
    std::shared_ptr<const StoreIapPack> validOriginalStoreIapPack;
};

class UpsellIapShopItemHandler : public IapShopItemHandler {
public:
    const std::shared_ptr<UpsellIapShopItem> upsellIapShopItem;

    UpsellIapShopItemHandler(const std::shared_ptr<UpsellIapShopItem>& item, const ShopItemParser& parser)
        : IapShopItemHandler(item, parser), upsellIapShopItem(item) {}

    const IapPack* OriginalIapPack() const { return GetValidIap(upsellIapShopItem->originalIapId); }
    std::optional<std::string> Validate() override;
};

}
