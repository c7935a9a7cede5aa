#pragma once

#include <string>

namespace Brenvik {

class CountryCodeOverridePlugin {
public:
    bool MustShowCountryCodeOverride() const;
    std::string GetUserCountryCodeOverride() const;
    void SetUserCountryCodeOverride(const std::string& countryCode) const;
};

}
