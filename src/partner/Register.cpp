#include "partner/Register.h"

#include "partner/skins/DMGameOverCurrencySkin.h"
#include "partner/DromelAutoAdHeight.h"
#include "partner/platform/DMVqAppPlugin.h"

namespace Brenvik::Velmora {

void RegisterPartner() {
    DMGameOverCurrencySkin::Register();

    Dromel::DromelAutoAdHeight::Register();
    DMVqAppPlugin::Register();
}

}
