/*
 * Makes gadget items in two ways: with the default price and amount for a given type, or from an
 * entry of the configuration. The parser doesn't judge what it reads but leaves gaps at their
 * defaults, and Validate then tells whether the item can be sold.
 */
#include "economy/shop/gadgets/GadgetShopItem.h"

#include "economy/gadgets/GadgetsManager.h"
#include "monetisation/sales/SaleEntry.h"

namespace Brenvik::Velmora {

GadgetShopItem::GadgetShopItem(GadgetType type)
    : price(DefaultPrice), amount(DefaultAmount), currencyType(CurrencyType::Tokens), gadgetType(type) {
    rewards.push_back({RewardPack::RewardType::Currency, GadgetsManager::GetGadgetCurrencyId(type), amount, true});
}

std::optional<std::string> GadgetShopItem::Validate() const {
    if (gadgetType == GadgetType::None) return "Type invalid";
    if (amount < 1) return "Amount invalid";
    if (price < 1) return "Price invalid";
    if (rewards.empty()) return "No Rewards attached";
    return std::nullopt;
}

bool GadgetItemParser::IsGadgetItem(const Engine::Json& entry) { return entry["bId"].AsText() == "GadgetPacks"; }

GadgetShopItem GadgetItemParser::ParseFromGrid(const Engine::Json& entry) {
    GadgetShopItem item;
    if (!IsGadgetItem(entry)) return item;
    item.price = entry["p"].AsInt();
    // Any other currency leaves the default, coins.
    if (entry["pC"].AsText() == "tokens") item.currencyType = CurrencyType::Tokens;
    const Engine::List<RewardPack> listed = SaleEntry{entry}.GetRewards("pRs", "pRs");
    // The type is still None here, which Validate reports first.
    if (listed.empty()) return item;

    item.rewards = {listed.back()}; // the others aren't granted, so they mustn't be shown
    item.gadgetType = GadgetsManager::GetGadgetTypeByGadgetName(listed.back().id);
    // Taken from the last entry like the reward above, so that the amount belongs to the gadget
    // that is sold.
    item.amount = entry["pRs"].Items().back()["a"].AsInt();
    return item;
}

}
