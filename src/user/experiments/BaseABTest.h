#pragma once

#include <map>

#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// An experiment: named parameters whose values the remote configuration chooses. If the configuration names none of
/// them, the defaults hold. If it names some, the others read as false, 0 or empty.
class BaseABTest {
public:
    struct ABTestParameters {
        std::map<std::string, bool, std::less<>> boolParameters;
        std::map<std::string, int, std::less<>> intParameters;
        std::map<std::string, std::string, std::less<>> stringParameters;

        void SetBoolParameter(const std::string& key, bool value) { boolParameters[key] = value; }
        void SetIntParameter(const std::string& key, int value) { intParameters[key] = value; }
        bool GetBoolParameter(std::string_view key) const;
        int GetIntParameter(std::string_view key) const;
    };

    virtual ~BaseABTest() = default;
    /// Names the parameters with their defaults, and puts those in force.
    void SetDefaultConfiguration();
    /// A configuration without experiments changes nothing.
    virtual void UpdateGridConfig(const Engine::Json& gridData);

protected:
    virtual void FillDefaults(ABTestParameters& defaults) const = 0;
    const ABTestParameters& Current() const { return currentAbTestConfiguration; }

private:
    ABTestParameters defaultAbTestConfiguration;
    ABTestParameters currentAbTestConfiguration;
};

}
