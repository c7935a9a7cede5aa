/*
 * Registers the classes of the partner skins in one call. Nine of them bring their own static
 * Register, which is called on the class, while the tips state goes through the RegisterState
 * template.
 */
#include "economy/partner/skins/Register.h"

#include "economy/partner/skins/DMGameOverCurrencySkin.h"
#include "economy/partner/skins/DMPartSpriteConfiguration.h"
#include "economy/partner/skins/DMSKinPartTipsState.h"
#include "economy/partner/skins/DMShopGift.h"
#include "economy/partner/skins/DMSkinPartAnimation.h"
#include "economy/partner/skins/DMSkinPartCellView.h"
#include "economy/partner/skins/DMSkinPartScreens.h"
#include "economy/partner/skins/DMSkinPartTutorialToShopBtn.h"
#include "economy/partner/skins/ShopDMSkinPartCellView.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterPartnerSkins() {
    DMGameOverCurrencySkin::Register();
    DMPartSpriteConfiguration::Register();
    DMShopGift::Register();
    DMSkinPartAnimation::Register();
    DMSkinPartCellView::Register();
    DMSKinPartTipsController::Register();
    DMSkinPartDailyController::Register();
    DMSkinPartTutorialToShopBtn::Register();
    ShopDMSkinPartCellView::Register();
    // The template takes the state's type, and the text beside it is the name that the state is
    // registered under.
    RegisterState<DMSKinPartTipsState>("DMSKinPartTipsState");
}

}
