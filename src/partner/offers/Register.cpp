/*
 * Gathers the registration of the partner offers' views, screens and panels into one call.
 */
#include "partner/offers/Register.h"

#include "partner/offers/DMOfferPanels.h"
#include "partner/offers/DMOfferScreens.h"
#include "partner/offers/DMOfferView.h"
#include "partner/offers/ShopDMSpecialOfferCellView.h"

namespace Brenvik::Velmora {

void RegisterPartnerOffers() {
    DMOfferView::Register();
    DMOfferScreen::Register();
    DMDailyOfferPanel::Register();
    ShopDMSpecialOfferCellView::Register();
}

}
