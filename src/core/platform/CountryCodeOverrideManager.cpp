#include "core/platform/CountryCodeOverrideManager.h"

#include "core/config/GridManager.h"
#include "core/platform/CountryCodeOverridePlugin.h"
#include "core/util/Assert.h"

namespace Brenvik {

bool CountryCodeOverrideManager::ShouldShowCountrySelector() const {
    return countryCodeOverridePlugin->MustShowCountryCodeOverride();
}

std::string CountryCodeOverrideManager::CountryCode() {
    overriddenCountryCode = countryCodeOverridePlugin->GetUserCountryCodeOverride();
    if (!Engine::IsBlank(overriddenCountryCode)) return overriddenCountryCode;
    std::string configured = gridManager->Ready() ? gridManager->JsonData()["uD"]["cC"].AsText() : "";
    return Engine::IsBlank(configured) ? "" : configured;
}

void CountryCodeOverrideManager::SetCountryCode(const std::string& value) {
    Assert::HasText(value, "OverriddenCountryCode");
    if (value != overriddenCountryCode) countryCodeOverridePlugin->SetUserCountryCodeOverride(value);
}

}
