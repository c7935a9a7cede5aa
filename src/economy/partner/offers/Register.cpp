/*
 * Registers the views, panels and states of the partner offers in one call, so that they are known
 * by name.
 */
#include "economy/partner/offers/Register.h"

#include "economy/partner/offers/DMFirstSpecialOfferState.h"
#include "economy/partner/offers/DMGemsSpecialOfferState.h"
#include "economy/partner/offers/DMIapSpecialOfferState.h"
#include "economy/partner/offers/DMOfferPanels.h"
#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/partner/offers/DMOfferView.h"
#include "economy/partner/offers/DMSaveMeFirstSpecialOfferState.h"
#include "economy/partner/offers/ShopDMSpecialOfferCellView.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterPartnerOffers() {
    DMOfferView::Register();
    DMOfferScreen::Register();
    DMDailyOfferPanel::Register();
    ShopDMSpecialOfferCellView::Register();
    RegisterState<DMFirstSpecialOfferState>("DMFirstSpecialOfferState");
    RegisterState<DMSaveMeFirstSpecialOfferState>("DMSaveMeFirstSpecialOfferState");
    // The name differs from the class: DMIapSpecialOfferState is registered as
    // DMSpecialOfferState, and a lookup by name has to use the latter.
    RegisterState<DMIapSpecialOfferState>("DMSpecialOfferState");
    RegisterState<DMGemsSpecialOfferState>("DMGemsSpecialOfferState");
}

}
