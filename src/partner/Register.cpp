#include "partner/Register.h"

#include "partner/DMCommonSeqEventTarget.h"
#include "partner/DromelAutoAdHeight.h"
#include "partner/ads/Register.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "partner/dialogs/DMCpsDerivativeState.h"
#include "partner/dialogs/DMVivoGameCenterState.h"
#include "partner/dialogs/UserDataDelAffirmUIState.h"
#include "partner/dialogs/screens/DMCpsDerivativeUI.h"
#include "partner/dialogs/screens/DMVivoGameCenterUIController.h"
#include "partner/dialogs/screens/UserDataDelAffirmUIController.h"
#include "partner/offers/DMFirstSpecialOfferState.h"
#include "partner/offers/DMGemsSpecialOfferState.h"
#include "partner/offers/DMIapSpecialOfferState.h"
#include "partner/offers/DMSaveMeFirstSpecialOfferState.h"
#include "partner/offers/Register.h"
#include "partner/plans/Register.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "partner/roulette/DMRouletteInfoState.h"
#include "partner/roulette/DMRouletteState.h"
#include "partner/roulette/Register.h"
#include "partner/skins/DMSKinPartTipsState.h"
#include "partner/skins/DMSkinPartDailyState.h"
#include "partner/skins/Register.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterPartner() {
    RegisterPartnerOffers();
    RegisterPartnerSkins();
    RegisterStarRoulette();
    DMCommonSeqEventTarget::Register();
    DMCpsDerivativeUI::Register();
    DMVivoGameCenterUIController::Register();
    UserDataDelAffirmUIController::Register();

    RegisterPartnerAds();
    Dromel::DromelAutoAdHeight::Register();
    DMVqAppPlugin::Register();
    Dromel::RegisterPlans();

    RegisterState<DMFirstSpecialOfferState>("DMFirstSpecialOfferState");
    RegisterState<DMSaveMeFirstSpecialOfferState>("DMSaveMeFirstSpecialOfferState");
    RegisterState<DMIapSpecialOfferState>("DMSpecialOfferState");
    RegisterState<DMGemsSpecialOfferState>("DMGemsSpecialOfferState");
    RegisterState<DMCpsDerivativeState>("DMCpsDerivativeState");
    RegisterState<DMAntiAddictionDialogState>("DMAntiAddictionDialogState");
    RegisterState<DMVivoGameCenterState>("DMVivoGameCenter");
    RegisterState<UserDataDelAffirmUIState>("UserDataDelAffirmUIState");
    RegisterState<DMSKinPartTipsState>("DMSKinPartTipsState");
    RegisterState<DMSkinPartDailyState>("DMSkinPartDailyState");
    RegisterState<DMRouletteState>("DMRoulette");
    RegisterState<DMRouletteInfoState>("DMRouletteInfo");
}

}
