#include "partner/Register.h"

#include "partner/DMCommonSeqEventTarget.h"
#include "partner/DromelAutoAdHeight.h"
#include "partner/ads/Register.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "partner/dialogs/DMCpsDerivativeState.h"
#include "partner/dialogs/DMVivoGameCenterState.h"
#include "partner/dialogs/screens/DMCpsDerivativeUI.h"
#include "partner/dialogs/screens/DMVivoGameCenterUIController.h"
#include "partner/plans/Register.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterPartner() {
    DMCommonSeqEventTarget::Register();
    DMCpsDerivativeUI::Register();
    DMVivoGameCenterUIController::Register();

    RegisterPartnerAds();
    Dromel::DromelAutoAdHeight::Register();
    DMVqAppPlugin::Register();
    Dromel::RegisterPlans();

    RegisterState<DMCpsDerivativeState>("DMCpsDerivativeState");
    RegisterState<DMAntiAddictionDialogState>("DMAntiAddictionDialogState");
    RegisterState<DMVivoGameCenterState>("DMVivoGameCenter");
}

}
