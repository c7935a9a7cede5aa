#include "news/Register.h"

#include "news/NewsPlugin.h"
#include "news/NewsUIProxy.h"
#include "news/WhatsNewConfiguration.h"

namespace Brenvik::Velmora {

void RegisterNews() {
    NewsUIProxy::Register();
    WhatsNewConfiguration::Register();
    NewsPlugin::Register();
}

}
