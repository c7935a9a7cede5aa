/*
 * Calls the Android activity by method name for questions of consent, and turns its answers into
 * the game's types. The lists of advertisers pass through as plain JSON text, which
 * GdprConsentManager builds and parses.
 */
#include "monetisation/gates/GdprConsentPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/base/Log.h"

namespace Brenvik::Velmora {

GdprConsentPlugin::ShowType GdprConsentPlugin::MustShowGdprConsent() const {
    const int answer = AndroidPluginManager::Instance().ActivityCall<int>("mustShowGdprConsent");
    const auto showType = static_cast<ShowType>(answer);
    // The range starts at 0, so a -1 from the phone counts as unknown too, and can't be mistaken
    // for the manager's mark that nobody has asked yet. Both -1 and 4 are logged and become
    // DontShow.
    if (showType >= ShowType::DontShow && showType <= ShowType::ShowExpired) return showType;
    Engine::Log::Error("Unknown showType: " + std::to_string(answer));
    return ShowType::DontShow; // and no consent is given
}

bool GdprConsentPlugin::IsGdprConsentRequired() const {
    return AndroidPluginManager::Instance().ActivityCall<bool>("isGdprConsentRequired");
}

std::string GdprConsentPlugin::GetGdprConsentProviders(Mode mode) const {
    return AndroidPluginManager::Instance().ActivityCall<std::string>("getGdprConsentProviders",
                                                                      {static_cast<int>(mode)});
}

void GdprConsentPlugin::SetGdprConsentProviders(const std::string& providers) {
    AndroidPluginManager::Instance().ActivityCall("setGdprConsentProviders", {providers});
}

}
