#include "partner/Register.h"

#include "partner/DromelAutoAdHeight.h"
#include "partner/plans/Register.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "partner/roulette/DMRouletteBallController.h"
#include "partner/skins/DMGameOverCurrencySkin.h"

namespace Brenvik::Velmora {

void RegisterPartner() {
    DMRouletteBallController::Register();
    DMGameOverCurrencySkin::Register();

    Dromel::DromelAutoAdHeight::Register();
    DMVqAppPlugin::Register();
    Dromel::RegisterPlans();
}

}
