#pragma once

#include <memory>
#include <string>

#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class IRewardDataFactory;
class PurchasingManager;
class ShopItem;
class ShopItemHandler;
class ShopItemParser;
class StoreIapPackManager;

/// Makes the handler that fits an item's class.
class ShopItemHandlerFactory {
public:
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<PurchasingManager> purchasingManager;
    Engine::Wired<IRewardDataFactory> rewardDataFactory;

    /// The handler is wired, and its picture is on its way. Throws ArgumentError for an item of an unknown class.
    std::shared_ptr<ShopItemHandler> CreateHandler(const std::shared_ptr<ShopItem>& item,
                                                   const ShopItemParser& parser) const;
};

}
