#pragma once

#include "engine/maths/Vectors.h"
#include "engine/values/Json.h"
#include "monetisation/purchases/RewardPack.h"

namespace Brenvik::Velmora {

/// An entry of the shop, as the remote configuration describes it.
class ShopItem {
public:
    const std::string type;
    Engine::Json originalData; // what it was read from; analytics get it
    std::string id;
    std::string screenId; // blank or "*": every screen
    std::string backgroundImageUrl;
    Engine::List<RewardPack> rewards;
    Engine::Vector2 pricePosition{0};
    Engine::Colour priceColor;
    int priceFontSize = 0;

    virtual ~ShopItem() = default;

    virtual Engine::Colour DefaultColor() const { return {0, 0, 0, 1}; }
    virtual bool AreRewardsRequired() const { return false; }
    /// The first thing that is wrong with it; none for a valid item.
    virtual std::optional<std::string> Validate() const;
    /// The sum of all such rewards; the fallback if there is none.
    int GetRewardAmount(RewardPack::RewardType rewardType, std::string_view itemId, int fallbackAmount) const;
    int GetCurrencyRewardAmount(std::string_view currencyId, int fallbackAmount) const;
    virtual std::string ToString() const;

protected:
    explicit ShopItem(std::string type);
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
