/*
 * Declares a chain of parsers in which each level extends its parent's Load and ToJson. CreateItem
 * chooses the concrete item, and Load then casts to that class, so the two must be changed
 * together.
 */
#pragma once

#include "monetisation/sales/SaleParser.h"
#include "monetisation/shop/ShopItem.h"

namespace Brenvik::Velmora {

class ShopItemParser : public SaleParser<ShopItem> {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

class IapShopItemParser : public ShopItemParser {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    std::shared_ptr<ShopItem> CreateItem() const override { return std::make_shared<IapShopItem>(); }
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

/* A class derived from this one must create a DiscountIapShopItem or a descendant, or the
   inherited Load and ToJson throw. */
class DiscountIapShopItemParser : public IapShopItemParser {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    std::shared_ptr<ShopItem> CreateItem() const override { return std::make_shared<DiscountIapShopItem>(); }
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

/* Derives from the plain IAP parser, so it takes on none of the discount's price styling. */
class UpsellIapShopItemParser : public IapShopItemParser {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    std::shared_ptr<ShopItem> CreateItem() const override { return std::make_shared<UpsellIapShopItem>(); }
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

class ShopItemParserHelper : public SaleParserHelper<ShopItemParser> {
public:
    const ShopItemParser* GetOrCreateParser(std::string_view type) const override;
};

}
