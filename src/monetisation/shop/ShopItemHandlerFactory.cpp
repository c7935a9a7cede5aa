/*
 * Chooses a handler class by the item's class at run time, then wires the handler and starts it
 * before anyone else sees it.
 */
#include "monetisation/shop/ShopItemHandlerFactory.h"

#include "monetisation/shop/ShopItemHandler.h"

namespace Brenvik::Velmora {

namespace {

std::shared_ptr<IapShopItemHandler> NewHandlerFor(const std::shared_ptr<ShopItem>& item, const ShopItemParser& parser) {
    // Discount and upsell items are `IapShopItem`s too, so the plain class has to be tried last.
    // Otherwise a discount would get the plain handler, and its original pack would never be
    // checked.
    if (const auto discount = std::dynamic_pointer_cast<DiscountIapShopItem>(item))
        return std::make_shared<DiscountIapShopItemHandler>(discount, parser);
    if (const auto upsell = std::dynamic_pointer_cast<UpsellIapShopItem>(item))
        return std::make_shared<UpsellIapShopItemHandler>(upsell, parser);
    if (const auto iap = std::dynamic_pointer_cast<IapShopItem>(item))
        return std::make_shared<IapShopItemHandler>(iap, parser);
    throw Engine::ArgumentError("Unknown shop item: " + item->ToString());
}

}

std::shared_ptr<ShopItemHandler> ShopItemHandlerFactory::CreateHandler(const std::shared_ptr<ShopItem>& item,
                                                                       const ShopItemParser& parser) const {
    const auto handler = NewHandlerFor(item, parser);
    // `Init` asks the image pool for the picture, so the services must be set before it.
    handler->SetServices(*this);
    handler->Init();
    return handler;
}

}
