/*
 * Registers the component classes of the skin chips and skin parts with the engine in a single
 * call, by running their Register methods one after another. A component class that is added to
 * this folder needs its own line here too.
 */
#include "partner/skins/Register.h"

#include "partner/skins/DMGameOverCurrencySkin.h"
#include "partner/skins/DMPartSpriteConfiguration.h"
#include "partner/skins/DMShopGift.h"
#include "partner/skins/DMSkinPartAnimation.h"
#include "partner/skins/DMSkinPartCellView.h"
#include "partner/skins/DMSkinPartScreens.h"
#include "partner/skins/DMSkinPartTutorialToShopBtn.h"
#include "partner/skins/ShopDMSkinPartCellView.h"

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
}

}
