/*
 * Passes the game's requests to the Android activity, and turns a call that arrives by name into
 * an event on the bus. The activity's methods are named by strings, so a misspelt one still
 * compiles.
 */
#include "partner/platform/DMVqAppPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"

namespace Brenvik::Velmora {

void DMVqAppPlugin::ShowGameCenter() { AndroidPluginManager::Instance().ActivityCall("openStoreGameCenter"); }
void DMVqAppPlugin::SetUpPermissions() { AndroidPluginManager::Instance().ActivityCall("setUpPermissions"); }
void DMVqAppPlugin::ClearApplicationData() { AndroidPluginManager::Instance().ActivityCall("clearApplicationData"); }

void DMVqAppPlugin::OnVivoOpensGame(const std::string&) {
    eventBus->FireEvent(PartnerEvent::OpenedFromGameCenter, true);
}

void DMVqAppPlugin::Register() {
    // The registered name has a leading underscore, which the method's own name lacks.
    Engine::Class<DMVqAppPlugin, Engine::Component>("DMVqAppPlugin")
        .Call("_OnVivoOpensGame", &DMVqAppPlugin::OnVivoOpensGame);
}

}
