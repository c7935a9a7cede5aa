#include "core/platform/CountryCodeOverridePlugin.h"

#include "core/platform/AndroidPluginManager.h"

namespace Brenvik {

bool CountryCodeOverridePlugin::MustShowCountryCodeOverride() const {
    return AndroidPluginManager::Instance().ActivityCall<bool>("mustShowCountryCodeOverride");
}
std::string CountryCodeOverridePlugin::GetUserCountryCodeOverride() const {
    return AndroidPluginManager::Instance().ActivityCall<std::string>("getUserCountryCodeOverride");
}
void CountryCodeOverridePlugin::SetUserCountryCodeOverride(const std::string& countryCode) const {
    AndroidPluginManager::Instance().ActivityCall("setUserCountryCodeOverride", {countryCode});
}

}
