/*
 * Builds the pack records from JSON and writes them out as text for messages. The constructors
 * copy the fields first and check the required texts in their bodies, so a record with a blank id,
 * price or name never comes into being. The raw JSON is kept beside the fields that were read from
 * it.
 */
#include "monetisation/purchases/IapPack.h"

#include "core/util/Assert.h"

namespace Brenvik::Velmora {

using Engine::Format;
using Engine::Json;

std::string IapPack::ToString() const {
    return Format("[IapPack: Id={0}, IsForMoney={1}, IsConsumable={2}, CurrencyId={3}, IsForCurrency={4}, "
                  "DiscountPercentage={5}]",
                  id, isForMoney, isConsumable, currencyId, IsForCurrency(), discountPercentage);
}

StoreIapPack::StoreIapPack(const Json& data)
    : rawData(data), id(data["id"].AsText()), formattedPrice(data["formattedPrice"].AsText()),
      isSubscribed(data["subscribed"].AsBool()) {
    Assert::HasText(id, "id");
    Assert::HasText(formattedPrice, "formattedPrice");
}

std::string StoreIapPack::ToString() const {
    return Format("[StoreIapPack: Id={0}, FormattedPrice={1}, IsSubscribed={2}, RawData={3}]", id, formattedPrice,
                  isSubscribed, rawData.ToText());
}

GridIapPackItem::GridIapPackItem(const Json& data)
    : rawData(data), name(data["v"].AsText()), amount(data["a"].AsInt()) {
    Assert::HasText(name, "v");
}

std::string GridIapPackItem::ToString() const {
    return Format("[GridIapPackItem: Name={0}, Amount={1}, RawData={2}]", name, amount, rawData.ToText());
}

GridIapPack::GridIapPack(const Json& data, int position)
    : rawData(data), id(data["id"].AsText()), position(position), clickUrl(data["clickUrl"].AsText()) {
    Assert::HasText(id, "id");
    // The name is tested here because the item's constructor throws without one, which would cost
    // the whole pack and not just the item. The first of two equal names stays: amounts 100 and
    // then 50 under one name leave 100.
    for (const Json& item : data["pRs"].Items())
        if (const std::string name = item["v"].AsText(); !Engine::IsBlank(name)) itemMap.try_emplace(name, item);
}

std::string GridIapPack::ToString() const {
    std::vector<std::string> items;
    for (const auto& [name, item] : itemMap) items.push_back(item.ToString());
    return Format("[GridIapPack: Id={0}, Position={1}, ClickUrl={2}, ItemMap={3}, RawData={4}]", id, position, clickUrl,
                  Engine::Join(items, ","), rawData.ToText());
}

}
