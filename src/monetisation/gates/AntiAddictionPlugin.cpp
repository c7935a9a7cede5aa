/*
 * Keeps the switch for the limits on playing time in a static flag, which AntiAddictionManager
 * reads before it classifies a change. The native side sets it with a text through the registered
 * name _AASEnabled, and destroying the component turns it off again.
 */
#include "monetisation/gates/AntiAddictionPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "monetisation/gates/AntiAddictionManager.h"

namespace Brenvik::Velmora {

void AntiAddictionPlugin::OnStateTransition(int transition) {
    AntiAddictionLogger::Verbose("AntiAddictionPlugin", Engine::Format("OnStateTransition({0})", transition));
}

void AntiAddictionPlugin::OnEnabledByNative(const std::string& text) {
    isAntiAddictionSystemEnabled = IsTrue(text);
    AntiAddictionLogger::Debug("AntiAddictionPlugin", Engine::Format("_AASEnabled {0}", isAntiAddictionSystemEnabled));
}

void AntiAddictionPlugin::Register() {
    Engine::Class<AntiAddictionPlugin, Engine::Component>("AntiAddictionPlugin")
        .Call("_AASEnabled", &AntiAddictionPlugin::OnEnabledByNative);
}

}
