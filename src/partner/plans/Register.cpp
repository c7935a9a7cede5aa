#include "partner/plans/Register.h"

#include "partner/activities/DromelUsersCenter.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "partner/plans/DromelVqOfferManager.h"
#include "partner/plans/dialogs/ActivityInfo.h"
#include "partner/plans/dialogs/DromelCommonSignInBase.h"
#include "partner/plans/dialogs/DromelOfferStore.h"
#include "partner/plans/dialogs/FestivalOfferDialog.h"
#include "partner/plans/dialogs/TextEffects.h"
#include "partner/plans/dialogs/TimeCount.h"
#include "partner/plans/dialogs/signOfferInfo.h"
#include "partner/platform/DMImageLoader.h"
#include "partner/platform/DMLocalizationManager.h"

namespace Dromel {

void RegisterPlans() {
    DMImageLoader::Register();
    DMLocalizationManager::Register();
    DromelUsersCenter::Register();
    DromelGameUsersCenter::Register();
    DromelUsersCenterManage::Register();

    DromelCommonMain::Register();
    DromelGameCommonMain::Register();
    DromelOfferManager::Register();
    DromelVqOfferManager::Register();

    DMDialog::Register();
    DMActionActivity::Register();
    DMButtonActionActivity::Register();
    DMStoreButtonEnterActivity::Register();
    TimeCount::Register();
    ActivityInfo::Register();
    ActivityInfo_panel::Register();
    ActionActivity::Register();
    DromelOfferStore::Register();
    SignOffer_rewardInfo::Register();
    signOfferInfo::Register();
    FestivalOfferDialog::Register();
    DmplanPopupDialog::Register();
    DromelCommonSignInItem::Register();
    DromelCommonSignInBase::Register();
    TextScroll::Register();
    TextVerticalGradientTwoColor::Register();
}

}
