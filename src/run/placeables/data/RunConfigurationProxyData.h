#pragma once

#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

/// Places a trigger that changes the run camera's field of view.
class RunConfigurationProxyData : public PlaceableProxyData {
public:
    enum class ConfigurationType : int { OverrideFov, ResetFov };

    ConfigurationType configurationType = ConfigurationType::OverrideFov;
    float customFov = 0;
    float customZ = 0;

    static void Register();
};

}
