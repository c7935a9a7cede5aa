/*
 * Answers what the shop asks of the skin row: price, analytics name, size and view class. Price
 * and ItemId read the entry that the cell view copies into the row, and throw
 * std::bad_optional_access as long as there is none.
 */
#include "economy/partner/skins/ShopDMSkinPaetCellData.h"

#include "economy/partner/skins/ShopDMSkinPartCellView.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

int ShopDMSkinPaetCellData::Price() const {
    return gameStateManager->dmSkinPartManager->PriceOf(curSkinPartData.value());
}

std::string ShopDMSkinPaetCellData::ItemId() const {
    const DMSkinPartData& entry = curSkinPartData.value();
    return entry.type == DMSkinType::Part ? Format("{0}-{1}", entry.id, NameOf(curSkinPartType)) : entry.id;
}

float ShopDMSkinPaetCellData::CellSize() const {
    constexpr float WithGift = 588, WithoutGift = 472;
    // The row is 588 long while the gift is open and 472 otherwise.
    return gameStateManager->dmSkinPartManager->isOpenShopGift ? WithGift : WithoutGift;
}

const std::type_info& ShopDMSkinPaetCellData::CellViewType() const { return typeid(ShopDMSkinPartCellView); }

}
