#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/registry/Value.h"
#include "monetisation/shop/ShopItemHandler.h"

namespace Brenvik {
class BigQueryTracker;
class EventBus;
class GridManager;
}

namespace Brenvik::Velmora {

class ShopItemHandlerFactory;
class ShopItemParserHelper;

using ShopItemHandlerList = SaleHandlerList<ShopItemHandler>;

/// The live items of the shop, built anew from each remote configuration.
class ShopItemManager : public Engine::Object {
public:
    static constexpr const char* Tag = "ShopItemManager";
    /// A document that stands in for the remote configuration at the start, but not in release builds.
    static constexpr const char* TestDataPrefKey = "ShopItemManager.TestData";

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<ShopItemParserHelper> parserHelper;
    Engine::Wired<ShopItemHandlerFactory> handlerFactory;
    Engine::Wired<BigQueryTracker> bqTracker;
    Engine::Callback<> onShopItemsChange;

    virtual void Init();
    /// An entry that can't be used is logged and left out.
    void InitItemsFromGridData(const Engine::Json& grid);

    const ShopItemHandlerList& AvailableItems() const { return availableItems; }
    /// In the order of the configuration. No types stand for all. Items are valid only once the store has told its
    /// products.
    ShopItemHandlerList FindActiveItems(std::span<const std::string_view> types, std::string_view screenId,
                                        bool onlyValid, bool withPartnerFilter) const;
    virtual bool DMCanShow(const ShopItemHandler* handler) const { return handler != nullptr; }

    // Analytics: the item was shown, tapped, bought.
    void OnItemShow(ShopItemHandler& handler, const std::string& stateName);
    void OnItemProcessStart(ShopItemHandler& handler, const std::string& stateName);
    void OnItemProcessComplete(ShopItemHandler& handler, const std::string& stateName);

private:
    void InitItemsFromGridEventData(Engine::Value grid);
    void InitItems(const Engine::Json& entries);
    void AddItem(const Engine::Json& entry);
    void Report(const char* eventId, bool isForced, const std::string& stateName,
                const std::function<void(IBigQueryEventBuilder*)>& fill);

    ShopItemHandlerList availableItems;
};

}
