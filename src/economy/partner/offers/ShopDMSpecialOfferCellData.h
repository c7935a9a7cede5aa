#pragma once

#include "economy/shop/cells/ShopCell.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// The shop's row of the partner edition's offers, as they were when it was made.
struct ShopDMSpecialOfferCellData : ShopCellData {
    Engine::Wired<VqGameStateManager> gameStateManager;
    bool hasFirstOffer = false, hasCoinsPack = false, hasGemsPack = false;

    /// None while there is nothing to offer.
    static std::shared_ptr<ShopDMSpecialOfferCellData> TryCreate(VqGameStateManager& game);

    float CellSize() const override;
    const std::type_info& CellViewType() const override;
};

}
