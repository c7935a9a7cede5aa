#pragma once

#include "monetisation/purchases/SaleEntry.h"
#include "monetisation/shop/ShopItem.h"

namespace Brenvik::Velmora {

/// Reads and writes one type of shop item. An item has two forms that differ only in their keys: the remote one, and
/// the persisted one that a purchase in progress carries.
class ShopItemParser {
public:
    virtual ~ShopItemParser() = default;

    // Missing keys give defaults, which `Validate` finds. An unknown reward type throws ArgumentOutOfRangeError.
    std::shared_ptr<ShopItem> ParseFromGrid(const Engine::Json& entry) const;
    std::shared_ptr<ShopItem> ParsePersisted(const Engine::Json& entry) const;

    /// The persisted form. The item must be of this parser's type.
    virtual Engine::Json ToJson(const ShopItem& item) const;

protected:
    virtual std::shared_ptr<ShopItem> CreateItem() const = 0;
    virtual void Load(ShopItem& item, const SaleEntry& source) const;

private:
    std::shared_ptr<ShopItem> Parse(const SaleEntry& source) const;
};

class IapShopItemParser : public ShopItemParser {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    std::shared_ptr<ShopItem> CreateItem() const override { return std::make_shared<IapShopItem>(); }
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

class DiscountIapShopItemParser : public IapShopItemParser {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    std::shared_ptr<ShopItem> CreateItem() const override { return std::make_shared<DiscountIapShopItem>(); }
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

class UpsellIapShopItemParser : public IapShopItemParser {
public:
    Engine::Json ToJson(const ShopItem& item) const override;

protected:
    std::shared_ptr<ShopItem> CreateItem() const override { return std::make_shared<UpsellIapShopItem>(); }
    void Load(ShopItem& item, const SaleEntry& source) const override;
};

/// Picks the parser for an item's type. Parsers have no state and live as long as the program.
class ShopItemParserHelper {
public:
    // None for an unknown type.
    const ShopItemParser* GetOrCreateParser(std::string_view type) const;
    const ShopItemParser* GetOrCreateGridParser(const Engine::Json& entry) const;
    const ShopItemParser* GetOrCreatePersistedParser(const Engine::Json& entry) const;
    /// None if the type of the item, or of one of its rewards, is unknown.
    std::shared_ptr<ShopItem> ParsePersisted(const Engine::Json& entry) const;
};

}
