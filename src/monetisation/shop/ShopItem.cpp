/*
 * Checks shop items by their own fields and describes them as text. Each class deals with its own
 * fields and leaves the rest to its base class, so `Validate` goes from the most derived class
 * down to `ShopItem`, and `ToString` nests the base's text inside its own. Whether the packs named
 * here exist is for the handlers to find out.
 */
#include "monetisation/shop/ShopItem.h"

#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using Engine::ColourToText;
using Engine::Format;
using Engine::IsBlank;

namespace {

std::string PricePositionText(Engine::Vector2 position) { return Format("({0}, {1})", position.x, position.y); }

}

std::optional<std::string> ShopItem::Validate() const {
    if (IsBlank(id)) return "Missing ID";
    // Plain shop items may come without rewards; those sold for money may not, as `IapShopItem`
    // requires them.
    if (AreRewardsRequired() && rewards.empty()) return "Missing rewards";
    return std::nullopt;
}

int ShopItem::GetRewardAmount(RewardPack::RewardType rewardType, std::string_view itemId, int fallbackAmount) const {
    // An optional tells "no such reward" from a sum of 0. Rewards of 5 and 7 give 12, a single one
    // of 0 gives 0, and only when none matches does the fallback count.
    std::optional<int> sum;
    for (const RewardPack& reward : rewards)
        if (reward.type == rewardType && reward.id == itemId)
            sum = Engine::SaturatedSum(sum.value_or(0), reward.amount);
    return sum.value_or(fallbackAmount);
}

int ShopItem::GetCurrencyRewardAmount(std::string_view currencyId, int fallbackAmount) const {
    return GetRewardAmount(RewardPack::RewardType::Currency, currencyId, fallbackAmount);
}

// `DefaultColor`, `AreRewardsRequired` and `Validate` are virtual, so the text shows the answers
// of the item's real class even when a subclass calls this. For a valid item it ends in
// "Validate=]".
std::string ShopItem::ToString() const {
    return Format("[ShopItem: Id={0}, ScreenId={1}, BackgroundImageUrl={2}, Rewards={3}, PricePosition={4}, "
                  "PriceColor={5}, PriceFontSize={6}, DefaultColor={7}, AreRewardsRequired={8}, Validate={9}]",
                  id, screenId, backgroundImageUrl, RewardsToText(), PricePositionText(pricePosition),
                  ColourToText(priceColor), priceFontSize, ColourToText(DefaultColor()), AreRewardsRequired(),
                  Validate().value_or(""));
}

std::optional<std::string> IapShopItem::Validate() const {
    return IsBlank(iapId) ? "Missing IAP ID" : ShopItem::Validate();
}

std::string IapShopItem::ToString() const {
    return Format("[IapShopItem: IapId={0}, {1}]", iapId, ShopItem::ToString());
}

std::optional<std::string> DiscountIapShopItem::Validate() const {
    // With both pack ids blank, the original one is reported, as only the first mistake is
    // returned.
    return IsBlank(originalIapId) ? "Missing original IAP ID" : IapShopItem::Validate();
}

std::string DiscountIapShopItem::ToString() const {
    return Format("[DiscountIapShopItem: OriginalIapId={0}, OriginalPricePosition={1}, OriginalPriceColor={2}, "
                  "OriginalPriceFontSize={3}, OriginalPriceStrikethroughColor={4}, DiscountValue={5}, {6}]",
                  originalIapId, PricePositionText(originalPricePosition), ColourToText(originalPriceColor),
                  originalPriceFontSize, ColourToText(originalPriceStrikethroughColor), discountValue,
                  IapShopItem::ToString());
}

std::optional<std::string> UpsellIapShopItem::Validate() const {
    return IsBlank(originalIapId) ? "Missing original IAP ID" : IapShopItem::Validate();
}

std::string UpsellIapShopItem::ToString() const {
    return Format("[UpsellIapShopItem: OriginalIapId={0}, {1}]", originalIapId, IapShopItem::ToString());
}

}
