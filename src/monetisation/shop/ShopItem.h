#pragma once

#include "engine/maths/Vectors.h"
#include "monetisation/sales/SaleItem.h"

namespace Brenvik::Velmora {

/// An entry of the shop.
class ShopItem : public SaleItem {
public:
    std::string screenId; // blank or "*": every screen
    Engine::Vector2 pricePosition{0};
    Engine::Colour priceColor;
    int priceFontSize = 0;

    std::optional<std::string> Validate() const override;
    /// The sum of all such rewards; the fallback if there is none.
    int GetRewardAmount(RewardPack::RewardType rewardType, std::string_view itemId, int fallbackAmount) const;
    int GetCurrencyRewardAmount(std::string_view currencyId, int fallbackAmount) const;
    std::string ToString() const override;

protected:
    using SaleItem::SaleItem;
};

/// Sold for money.
class IapShopItem : public ShopItem {
public:
    static constexpr const char* IapType = "IAP";

    std::string iapId;

    explicit IapShopItem(std::string type = IapType) : ShopItem(std::move(type)) {}
    bool AreRewardsRequired() const override { return true; }
    std::optional<std::string> Validate() const override;
    std::string ToString() const override;
};

class DiscountIapShopItem : public IapShopItem {
public:
    static constexpr const char* DiscountIapType = "DISCOUNT_IAP";

    std::string originalIapId; // the pack whose price counts as that before the discount
    Engine::Vector2 originalPricePosition{0};
    Engine::Colour originalPriceColor;
    int originalPriceFontSize = 0;
    Engine::Colour originalPriceStrikethroughColor;
    std::string discountValue;

    DiscountIapShopItem() : IapShopItem(DiscountIapType) {}
    std::optional<std::string> Validate() const override;
    std::string ToString() const override;
};

class UpsellIapShopItem : public IapShopItem {
public:
    static constexpr const char* UpsellIapType = "UPSELL_IAP";

    std::string originalIapId; // the pack in whose place it is offered

    UpsellIapShopItem() : IapShopItem(UpsellIapType) {}
    std::optional<std::string> Validate() const override;
    std::string ToString() const override;
};

}
