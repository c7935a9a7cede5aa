#include "partner/Register.h"

#include "partner/DromelAutoAdHeight.h"
#include "partner/platform/DMVqAppPlugin.h"

namespace Brenvik::Velmora {

void RegisterPartner() {
    Dromel::DromelAutoAdHeight::Register();
    DMVqAppPlugin::Register();
}

}
