/*
 * Fills shop items from sale entries and writes them back as JSON. Each Load first calls its
 * parent's Load and then reads the fields its own level adds, and each ToJson extends its parent's
 * object in the same way. Load accepts two keys for a field, while ToJson writes the second one of
 * the pair. ShopItemParserHelper maps an item's type string to the parser that handles it.
 */
#include "monetisation/shop/ShopItemParser.h"

#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using Engine::ColourToText;
using Engine::Json;

// Leaves type and id alone, although ToJson writes both.
void ShopItemParser::Load(ShopItem& item, const SaleEntry& source) const {
    item.screenId = source.Get("sId", "scrid").AsText();
    item.backgroundImageUrl = source.Get("bIU", "biu").AsText();
    item.rewards = source.GetRewards("pRs", "rs");
    item.pricePosition = {source.Get("pPX", "ppx").AsFloat(), source.Get("pPY", "ppy").AsFloat()};
    // The item supplies its own fallback colour, passed along for an entry that gives none.
    item.priceColor = source.GetColor("pC", "pc", item.DefaultColor());
    item.priceFontSize = source.Get("pFS", "pfs").AsInt();
}

Json ShopItemParser::ToJson(const ShopItem& item) const {
    return Json::Object({{"t", item.type},
                         {"id", item.id},
                         {"scrid", item.screenId},
                         {"biu", item.backgroundImageUrl},
                         {"rs", SaleEntry::RewardsToJson(item.rewards)},
                         {"ppx", item.pricePosition.x},
                         {"ppy", item.pricePosition.y},
                         {"pc", ColourToText(item.priceColor)},
                         {"pfs", item.priceFontSize}});
}

void IapShopItemParser::Load(ShopItem& item, const SaleEntry& source) const {
    ShopItemParser::Load(item, source);
    // A cast to a reference throws std::bad_cast on a mismatch, so the item must be the type that
    // this parser's CreateItem makes, or one derived from it.
    dynamic_cast<IapShopItem&>(item).iapId = source.Get("iId", "iapid").AsText();
}

Json IapShopItemParser::ToJson(const ShopItem& item) const {
    return ShopItemParser::ToJson(item).Set("iapid", dynamic_cast<const IapShopItem&>(item).iapId);
}

void DiscountIapShopItemParser::Load(ShopItem& item, const SaleEntry& source) const {
    IapShopItemParser::Load(item, source);
    auto& discount = dynamic_cast<DiscountIapShopItem&>(item);
    discount.originalIapId = source.Get("oIId", "oiapid").AsText();
    discount.originalPricePosition = {source.Get("oPPX", "oppx").AsFloat(), source.Get("oPPY", "oppy").AsFloat()};
    discount.originalPriceColor = source.GetColor("oPC", "opc", item.DefaultColor());
    discount.originalPriceFontSize = source.Get("oPFS", "opfs").AsInt();
    discount.originalPriceStrikethroughColor = source.GetColor("oPSC", "opsc", item.DefaultColor());
    discount.discountValue = source.Get("dV", "dv").AsText();
}

Json DiscountIapShopItemParser::ToJson(const ShopItem& item) const {
    const auto& discount = dynamic_cast<const DiscountIapShopItem&>(item);
    return IapShopItemParser::ToJson(item)
        .Set("oiapid", discount.originalIapId)
        .Set("oppx", discount.originalPricePosition.x)
        .Set("oppy", discount.originalPricePosition.y)
        .Set("opc", ColourToText(discount.originalPriceColor))
        .Set("opfs", discount.originalPriceFontSize)
        .Set("opsc", ColourToText(discount.originalPriceStrikethroughColor))
        .Set("dv", discount.discountValue);
}

void UpsellIapShopItemParser::Load(ShopItem& item, const SaleEntry& source) const {
    IapShopItemParser::Load(item, source);
    // Reads the same keys as the discount parser, but the field belongs to UpsellIapShopItem, a
    // type of its own.
    dynamic_cast<UpsellIapShopItem&>(item).originalIapId = source.Get("oIId", "oiapid").AsText();
}

Json UpsellIapShopItemParser::ToJson(const ShopItem& item) const {
    return IapShopItemParser::ToJson(item).Set("oiapid", dynamic_cast<const UpsellIapShopItem&>(item).originalIapId);
}

// Gives null for a type it doesn't know, so callers must check. The first call builds all three
// parsers, whichever type it asks for, and later calls return the same objects. They are static,
// so the caller must not delete them.
const ShopItemParser* ShopItemParserHelper::GetOrCreateParser(std::string_view type) const {
    static const IapShopItemParser iapParser;
    static const DiscountIapShopItemParser discountParser;
    static const UpsellIapShopItemParser upsellParser;
    if (type == IapShopItem::IapType) return &iapParser;
    if (type == DiscountIapShopItem::DiscountIapType) return &discountParser;
    if (type == UpsellIapShopItem::UpsellIapType) return &upsellParser;
    return nullptr;
}

}
