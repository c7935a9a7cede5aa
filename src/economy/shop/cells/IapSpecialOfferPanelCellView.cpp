/*
 * Fills the row of a special offer. SetData hands the offer to the picture and the row's data to
 * the buy button, and RefreshCellView then keeps the offer's timer up to date.
 */
#include "economy/shop/cells/IapSpecialOfferPanelCellView.h"

#include "economy/offers/OfferPicture.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "monetisation/offers/IapSpecialOfferHandler.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

const std::type_info& IapSpecialOfferPanelCellData::CellViewType() const {
    return typeid(IapSpecialOfferPanelCellView);
}

void IapSpecialOfferPanelCellView::SetData(std::shared_ptr<ShopCellData> data) {
    // Must come first, because Data reads what the base stores. The pointer is copied rather than
    // moved, since the button needs it below.
    ShopCellView::SetData(data);
    const auto& row = Data<IapSpecialOfferPanelCellData>();
    picture->Show(row.specialOfferHandler, picture->GetComponent<Engine::Rectangle>()->Size());
    // A static cast is enough here, as Data has already thrown for any other kind of row.
    buyButton->RegisterClick(*row.gameStateManager, GameAction::Buy,
                             std::static_pointer_cast<IapSpecialOfferPanelCellData>(data));
    RefreshCellView();
}

void IapSpecialOfferPanelCellView::RefreshCellView() { picture->UpdateTimer(true); }

void IapSpecialOfferPanelCellView::Register() {
    using This = IapSpecialOfferPanelCellView;
    Engine::Class<This, ShopCellView>("IapSpecialOfferPanelCellView")
        .Field("Picture", &This::picture)
        .Field("BuyButton", &This::buyButton);
}

}
