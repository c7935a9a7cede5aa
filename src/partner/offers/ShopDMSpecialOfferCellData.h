#pragma once

#include "economy/shop/cells/ShopCell.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Not built yet: the shop's row of the partner edition's offers. The template of its view goes into the
/// `ShopCellViewPrefabs` of shop/screen.
struct ShopDMSpecialOfferCellData : ShopCellData {
    /// None while there is nothing to offer.
    static std::shared_ptr<ShopDMSpecialOfferCellData> TryCreate(VqGameStateManager&) { return nullptr; }
};

}
