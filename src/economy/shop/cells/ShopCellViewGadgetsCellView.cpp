/*
 * Shows the gadget items as a grid of cards under a heading. The data work out the row's height
 * from the number of items, and SetData fits the cards to that same number before it hands each
 * card its item.
 */
#include "economy/shop/cells/ShopCellViewGadgetsCellView.h"

#include "core/localisation/L10n.h"
#include "economy/shop/cells/CardGrid.h"
#include "economy/shop/gadgets/ShopGadgetUIController.h"
#include "engine/registry/Class.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

float ShopGadgetPanelCellData::CellSize() const {
    return CardGrid::HeadingHeight + CardGrid::Height(gadgetItems.Count(), CardGrid::TallCardHeight);
}

const std::type_info& ShopGadgetPanelCellData::CellViewType() const { return typeid(ShopCellViewGadgetsCellView); }

void ShopCellViewGadgetsCellView::SetData(std::shared_ptr<ShopCellData> data) {
    // This moves the pointer away, so the rest reads the row through Data.
    ShopCellView::SetData(std::move(data));
    const auto& row = Data<ShopGadgetPanelCellData>();
    title->SetText(L10n::GetText(row.TitleKey));
    CardGrid::Fit(items, row.gadgetItems.Count(), *itemPrefab, *offersPanel);
    // Takes the items by the card's index, so Fit must not leave more cards than there are items.
    for (size_t i = 0; i < items.size(); ++i) items[i]->Init(*row.gameStateManager, row.gadgetItems[i]);
}

void ShopCellViewGadgetsCellView::Register() {
    using This = ShopCellViewGadgetsCellView;
    Engine::Class<This, ShopCellView>("ShopCellViewGadgetsCellView")
        .Field("Title", &This::title)
        .Field("OffersPanel", &This::offersPanel)
        .Field("ItemPrefab", &This::itemPrefab);
}

}
