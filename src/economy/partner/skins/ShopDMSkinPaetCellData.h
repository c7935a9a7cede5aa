#pragma once

#include <optional>

#include "characters/roster/SkinPartType.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/shop/cells/ShopCell.h"

namespace Brenvik::Velmora {

/// The shop's row of skins for skin chips. Its button fires `Buy` with this.
struct ShopDMSkinPaetCellData : ShopCellData {
    static constexpr const char* TitleKey = "皮肤商店";

    Engine::Wired<VqGameStateManager> gameStateManager;
    std::optional<DMSkinPartData> curSkinPartData; // the entry that is chosen
    SkinPartType curSkinPartType = NoSkinParts;    // of an entry that sells parts: the next one

    explicit ShopDMSkinPaetCellData(VqGameStateManager& game) { gameStateManager = &game; }
    /// The chosen entry's price in skin chips. The label shows it, and the shop tests and charges it.
    int Price() const;
    /// The chosen entry's name for analytics: "Kasimo1" or "Kasimo1-HeadAddon".
    std::string ItemId() const;
    float CellSize() const override;
    const std::type_info& CellViewType() const override;
};

}
