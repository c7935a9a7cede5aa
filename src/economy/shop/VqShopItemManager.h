#pragma once

#include "engine/objects/List.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class ShopItem;

/// Not built yet: the items of the shop.
class VqShopItemManager : public Engine::Object {
public:
    Engine::List<std::shared_ptr<ShopItem>> FindPurchaseScreenItems() const { return {}; }
};

}
