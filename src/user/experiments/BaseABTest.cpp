/*
 * Keeps two sets of parameters for an experiment, the defaults and the values in force, and picks
 * the latter from the remote configuration. SetDefaultConfiguration must run before the first
 * update, because the default maps also tell UpdateGridConfig which keys to read.
 */
#include "user/experiments/BaseABTest.h"

namespace Brenvik::Velmora {

// A key that was never set reads as false, just like one that is set to false.
bool BaseABTest::ABTestParameters::GetBoolParameter(std::string_view key) const {
    const auto found = boolParameters.find(key);
    return found != boolParameters.end() && found->second;
}

int BaseABTest::ABTestParameters::GetIntParameter(std::string_view key) const {
    const auto found = intParameters.find(key);
    return found == intParameters.end() ? 0 : found->second;
}

void BaseABTest::SetDefaultConfiguration() {
    FillDefaults(defaultAbTestConfiguration);
    currentAbTestConfiguration = defaultAbTestConfiguration;
}

void BaseABTest::UpdateGridConfig(const Engine::Json& gridData) {
    const Engine::Json experiments = gridData["ext"]["gE"];
    if (!experiments.Exists()) return;

    // Becomes true as soon as one key of this test is present, whatever its value.
    bool isNamed = false;
    const auto read = [&](const std::string& key) {
        isNamed |= experiments.Has(key);
        return experiments[key];
    };
    // The copy supplies the keys; the loops overwrite each value. As it is local, an exception
    // while reading leaves the values in force untouched.
    ABTestParameters chosen = defaultAbTestConfiguration;
    for (auto& [key, value] : chosen.boolParameters) value = read(key).AsBool();
    for (auto& [key, value] : chosen.intParameters) value = read(key).AsInt();
    for (auto& [key, value] : chosen.stringParameters) value = read(key).Exists() ? experiments[key].ToText() : "";
    currentAbTestConfiguration = isNamed ? chosen : defaultAbTestConfiguration;
}

}
