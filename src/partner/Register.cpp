#include "partner/Register.h"

#include "partner/DromelAutoAdHeight.h"
#include "partner/ads/Register.h"
#include "partner/offers/Register.h"
#include "partner/plans/Register.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "partner/roulette/DMRouletteBallController.h"
#include "partner/skins/Register.h"

namespace Brenvik::Velmora {

void RegisterPartner() {
    DMRouletteBallController::Register();
    RegisterPartnerOffers();
    RegisterPartnerSkins();

    RegisterPartnerAds();
    Dromel::DromelAutoAdHeight::Register();
    DMVqAppPlugin::Register();
    Dromel::RegisterPlans();
}

}
