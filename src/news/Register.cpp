#include "news/Register.h"

#include "engine/registry/Class.h"
#include "news/ManualNewsButtonController.h"
#include "news/NewsPlugin.h"
#include "news/NewsUIProxy.h"
#include "news/WhatsNewConfiguration.h"

namespace Brenvik::Velmora {

void RegisterNews() {
    NewsUIProxy::Register();
    WhatsNewConfiguration::Register();
    NewsPlugin::Register();
    Engine::Class<ManualNewsButtonController, Engine::Component>("ManualNewsButtonController")
        .Field("ActionButton", &ManualNewsButtonController::actionButton);
}

}
