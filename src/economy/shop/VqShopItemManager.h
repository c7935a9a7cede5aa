#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the items of the shop.
class VqShopItemManager : public Engine::Object {};

}
