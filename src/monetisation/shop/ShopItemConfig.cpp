/*
 * Passes the collaborators on to the manager, which gets pointers to this object's own parser
 * helper and handler factory and so must not use them after it is gone.
 */
#include "monetisation/shop/ShopItemConfig.h"

namespace Brenvik::Velmora {

void ShopItemConfig::ApplyProperties() {
    ShopItemManager& items = Manager();
    items.eventBus = eventBus;
    items.gridManager = gridManager;
    items.parserHelper = &parserHelper;
    items.handlerFactory = &handlerFactory;
    items.bqTracker = bqTracker;

    // The services are copied, so those set on this object later don't reach the factory.
    handlerFactory.SetServices(*this);
}

}
