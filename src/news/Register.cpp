/*
 * Registers the news actions, then the classes that the engine looks up by name, then the game
 * states. It has to run before anything asks for them by those names.
 */
#include "news/Register.h"

#include "news/AutoNewsProxyState.h"
#include "news/NewsPlugin.h"
#include "news/NewsProxyState.h"
#include "news/NewsUIProxy.h"
#include "news/WhatsNewConfiguration.h"
#include "news/WhatsNewState.h"
#include "news/WhatsNewUIController.h"
#include "news/button/ManualNewsButtonController.h"
#include "news/screen/NewsActionButton.h"
#include "news/screen/NewsUiController.h"
#include "screens/states/RegisterState.h"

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

    // AutoNewsProxyState derives from NewsProxyState, yet it gets an entry and a name of its own.
    RegisterState<NewsProxyState>("NewsProxy");
    RegisterState<AutoNewsProxyState>("AutoNewsProxy");
    RegisterState<WhatsNewState>("WhatsNew");
}

}
