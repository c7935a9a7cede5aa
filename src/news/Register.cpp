#include "news/Register.h"

#include "news/NewsPlugin.h"
#include "news/NewsUIProxy.h"
#include "news/WhatsNewConfiguration.h"
#include "news/WhatsNewUIController.h"
#include "news/button/ManualNewsButtonController.h"
#include "news/screen/NewsActionButton.h"
#include "news/screen/NewsUiController.h"

namespace Brenvik::Velmora {

void RegisterNews() {
    RegisterNewsActions();
    ManualNewsButtonController::Register();
    NewsActionButton::Register();
    NewsPlugin::Register();
    NewsUiController::Register();
    NewsUIProxy::Register();
    WhatsNewConfiguration::Register();
    WhatsNewUIController::Register();
}

}
