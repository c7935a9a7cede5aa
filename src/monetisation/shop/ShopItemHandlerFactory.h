#pragma once

#include "monetisation/sales/SaleHandler.h"

namespace Brenvik::Velmora {

class ShopItem;
class ShopItemHandler;
class ShopItemParser;

/// Makes the handler that fits an item's class.
class ShopItemHandlerFactory : public SaleServices {
public:
    /// The handler is wired, and its picture is on its way. Throws ArgumentError for an item of an unknown class.
    std::shared_ptr<ShopItemHandler> CreateHandler(const std::shared_ptr<ShopItem>& item,
                                                   const ShopItemParser& parser) const;
};

}
