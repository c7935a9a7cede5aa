#pragma once

#include <optional>

#include "characters/roster/SkinPartType.h"
#include "economy/shop/cells/ShopCell.h"
#include "partner/skins/DMSkinPartManager.h"

namespace Brenvik::Velmora {

/// Not built yet: the shop's row of skins for skin chips. The template of its view goes into the `ShopCellViewPrefabs`
/// of shop/screen, and its button fires `Buy` with this.
struct ShopDMSkinPaetCellData : ShopCellData {
    std::optional<DMSkinPartData> curSkinPartData; // the entry that is chosen
    SkinPartType curSkinPartType = NoSkinParts;

    explicit ShopDMSkinPaetCellData(VqGameStateManager&) {}
    /// Of the chosen entry, in skin chips. The label shows it, and the shop tests and charges it.
    int Price() const { return 0; }
    float CellSize() const override { return 0; }
    const std::type_info& CellViewType() const override { return typeid(ShopCellView); }
};

}
