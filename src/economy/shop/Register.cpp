#include "economy/shop/Register.h"

#include "economy/shop/NotEnoughCurrencyUIController.h"
#include "economy/shop/NotEnoughGemsUIController.h"
#include "economy/shop/ShopScrollViewController.h"
#include "economy/shop/ShopUIController.h"
#include "economy/shop/cells/IapItemController.h"
#include "economy/shop/cells/IapItemImageSetter.h"
#include "economy/shop/cells/IapSpecialOfferPanelCellView.h"
#include "economy/shop/cells/ShopCell.h"
#include "economy/shop/cells/ShopCellViewGadgetsCellView.h"
#include "economy/shop/cells/ShopCellViewIAPBoxCellView.h"
#include "economy/shop/cells/ShopCellViewIapNormalCellView.h"
#include "economy/shop/gadgets/ShopGadgetUIController.h"

namespace Brenvik::Velmora {

void RegisterShop() {
    ShopCellView::Register();
    IapSpecialOfferPanelCellView::Register();
    IapItemImageSetter::Register();
    IapItemController::Register();
    ShopCellViewIapNormalCellView::Register();
    ShopCellViewIAPBoxCellView::Register();
    ShopGadgetUIController::Register();
    ShopCellViewGadgetsCellView::Register();
    ShopScrollViewController::Register();
    ShopUIController::Register();
    NotEnoughCurrencyUIController::Register();
    NotEnoughGemsUIController::Register();
}

}
