#pragma once

#include "monetisation/shop/ShopItemHandlerFactory.h"
#include "monetisation/shop/ShopItemManager.h"
#include "monetisation/shop/ShopItemParser.h"

namespace Brenvik::Velmora {

/// Makes, owns and wires the parts that keep shop items. The app calls `InitObjects`, sets the collaborators, and then
/// calls the others in their order here.
class ShopItemConfig : public Engine::Object, public SaleServices {
public:
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<BigQueryTracker> bqTracker;

    virtual void InitObjects() { manager = std::make_unique<ShopItemManager>(); }
    virtual void ApplyProperties();
    void Init() { Manager().Init(); }

    /// Throws before `InitObjects`.
    ShopItemManager& Manager() const { return *Engine::Wired(manager.get()); }

protected:
    ShopItemParserHelper parserHelper;
    ShopItemHandlerFactory handlerFactory;
    std::unique_ptr<ShopItemManager> manager;
};

}
