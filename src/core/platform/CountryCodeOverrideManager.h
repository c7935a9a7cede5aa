#pragma once

#include <string>

#include "engine/objects/Ref.h"

namespace Brenvik {

class CountryCodeOverridePlugin;
class GridManager;

/// The country whose legal terms hold for the player: their own choice, or what the remote configuration says.
class CountryCodeOverrideManager {
public:
    Engine::Wired<CountryCodeOverridePlugin> countryCodeOverridePlugin;
    Engine::Wired<GridManager> gridManager;
    std::string overriddenCountryCode; // as last read

    bool ShouldShowCountrySelector() const;
    std::string CountryCode(); // empty when nobody knows
    void SetCountryCode(const std::string& value);
};

}
