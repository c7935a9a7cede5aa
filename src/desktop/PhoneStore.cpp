#include "desktop/PhoneStore.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr double UsualPrice = 0.99;

/// What the content pack says of a product: {"name": …, "price": …}.
Json ProductOf(const std::string& id) {
    const auto file = Content::Read("phone/store.txt");
    return file ? Json::TryParse(std::string(file->begin(), file->end()))[id] : Json();
}

}

PhoneStore::PhoneStore(PhoneMemory& memory) : memory(memory), earlierPurchases(memory["purchases"].Items()) {}

std::string PhoneStore::Describe(const std::string& id) const {
    const Json name = ProductOf(id)["name"];
    return (name.Exists() ? name.AsText() : id) + ", " + FormattedPriceOf(id);
}

double PhoneStore::PriceOf(const std::string& id) const {
    const Json price = prices[id].IsNumber() ? prices[id] : ProductOf(id)["price"];
    return price.Exists() ? price.AsDouble() : UsualPrice;
}

std::string PhoneStore::FormattedPriceOf(const std::string& id) const {
    return prices[id].IsText() ? prices[id].AsText() : fmt::format("${:.2f}", PriceOf(id));
}

std::string PhoneStore::ProductsText(const std::string& ids) const {
    Json products = Json::Array();
    for (const std::string& id : Split(ids, ',', false))
        if (!prices[id].IsNull())
            products.Add(Json::Object({{"id", id}, {"formattedPrice", FormattedPriceOf(id)}, {"subscribed", false}}));
    return products.ToText();
}

std::string PhoneStore::Buy(const std::string& id) {
    const int number = std::min(memory["purchaseCount"].AsInt(), std::numeric_limits<int>::max() - 1) + 1;
    const Json purchase = Json::Object({{"id", id},
                                        {"transactionId", "desktop-" + std::to_string(number)},
                                        {"price", PriceOf(id)},
                                        {"currencyId", "USD"},
                                        {"receiptData", "receipt-" + std::to_string(number)},
                                        {"payload", ""}});
    memory.KeepPurchase(purchase, number);
    return purchase.ToText();
}

void PhoneStore::Confirm(const std::string& id, const std::string& receipt) {
    if (!memory.DropPurchase(id, receipt)) Log::Warning("no purchase of \"" + id + "\" waits for being confirmed");
}

}
