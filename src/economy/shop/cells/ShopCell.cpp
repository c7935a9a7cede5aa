/*
 * Registers the base view of the shop's rows together with the two views that add no fields of
 * their own.
 */
#include "economy/shop/cells/ShopCell.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void ShopCellView::Register() {
    Engine::Class<ShopCellView, Engine::ListCell>("ShopCellView");
    Engine::Class<IapSpecialOfferHeaderCellView, ShopCellView>("IapSpecialOfferHeaderCellView");
    Engine::Class<PaddingCellView, ShopCellView>("PaddingCellView");
}

}
