#include "monetisation/gates/GdprConsentPlugin.h"

#include "core/platform/AndroidPluginManager.h"

namespace Brenvik::Velmora {

GdprConsentPlugin::ShowType GdprConsentPlugin::MustShowGdprConsent() const {
    return static_cast<ShowType>(AndroidPluginManager::Instance().ActivityCall<int>("mustShowGdprConsent"));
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
