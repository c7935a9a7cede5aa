#include "partner/Register.h"

#include "partner/DMCommonSeqEventTarget.h"
#include "partner/DromelAutoAdHeight.h"
#include "partner/ads/Register.h"
#include "partner/dialogs/screens/DMCpsDerivativeUI.h"
#include "partner/dialogs/screens/DMVivoGameCenterUIController.h"
#include "partner/dialogs/screens/UserDataDelAffirmUIController.h"
#include "partner/offers/Register.h"
#include "partner/plans/Register.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "partner/roulette/Register.h"
#include "partner/skins/Register.h"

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
}

}
