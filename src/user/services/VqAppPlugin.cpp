/*
 * Gives the app plugin the game's own way to quit, through the Android activity, and its own
 * answer to mailing an exception.
 */
#include "user/services/VqAppPlugin.h"

#include "core/logging/KvLog.h"
#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// The text must match the name of the activity's method, which the compiler can't check.
void VqAppPlugin::Quit() { AndroidPluginManager::Instance().ActivityCall("quitWithCustomAd"); }

void VqAppPlugin::SendEmailWithLatestException(const std::string&, const std::string&, const std::string&,
                                               const std::vector<std::string>&) {
    KvLog::ErrorT(Tag, "Error: 'SendEmailWithLatestException' not implemented yet for platform Android.");
}

void VqAppPlugin::Register() { Engine::Class<VqAppPlugin, AppPlugin>("VqAppPlugin"); }

}
