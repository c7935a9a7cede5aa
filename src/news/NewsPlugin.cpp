/*
 * Carries calls to the phone's news manager and turns the phone's text messages into calls on
 * NewsHelper. Outgoing requests return nothing here; what comes of them arrives later through the
 * registered Set and Update methods.
 */
#include "news/NewsPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "engine/values/Json.h"
#include "news/NewsHelper.h"

namespace Brenvik::Velmora {

// The news manager is fetched by its getter's name on the activity, so both names must match the
// Android side exactly.
static void CallNews(std::string_view method) {
    AndroidPluginManager::Instance().CallAnActivityRef("getPromoNewsManager", method);
}

void NewsPlugin::InitNews() { CallNews("initNews"); }
void NewsPlugin::OpenAutoNews() { CallNews("openAutoNews"); }
void NewsPlugin::OpenManualNews() { CallNews("openManualNews"); }
void NewsPlugin::OnBackPressed() { CallNews("onBackPressed"); }

void NewsPlugin::SetNewsReady(const std::string& ready) { promoNewsHelper->OnAutoNewsReady(IsTrue(ready)); }
void NewsPlugin::SetNewsPending(const std::string& pending) { promoNewsHelper->OnAutoNewsPending(IsTrue(pending)); }
void NewsPlugin::SetManualNewsReady(const std::string& ready) { promoNewsHelper->OnManualNewsReady(IsTrue(ready)); }
void NewsPlugin::SetNewsClosed(const std::string& manualNews) { promoNewsHelper->OnNewsClosed(IsTrue(manualNews)); }

void NewsPlugin::UpdateManualNewsButton(const std::string& buttonData) {
    const Engine::Json button = Engine::Json::TryParse(buttonData);
    // Text that doesn't parse to an object is dropped, and the helper keeps the last button it was
    // told of.
    if (button.IsObject()) promoNewsHelper->OnManualNewsButtonUpdate(button["img"].AsText(), button["effect"].AsText());
}

void NewsPlugin::Register() {
    // These methods are private and have no caller in C++; registering them by name is what makes
    // them reachable.
    Engine::Class<NewsPlugin, Engine::Component>("NewsPlugin")
        .Call("SetNewsReady", &NewsPlugin::SetNewsReady)
        .Call("SetNewsPending", &NewsPlugin::SetNewsPending)
        .Call("SetManualNewsReady", &NewsPlugin::SetManualNewsReady)
        .Call("SetNewsClosed", &NewsPlugin::SetNewsClosed)
        .Call("UpdateManualNewsButton", &NewsPlugin::UpdateManualNewsButton);
}

}
