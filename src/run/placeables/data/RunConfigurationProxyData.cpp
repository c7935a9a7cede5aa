/*
 * Registers the entry of the field of view trigger, with its mode and two numbers on top of the
 * base entry's fields. The mode's values are registered by name, ahead of the class that has a
 * field of that type.
 */
#include "run/placeables/data/RunConfigurationProxyData.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunConfigurationProxyData::Register() {
    Enumeration<ConfigurationType>("RunConfigurationType", {{"OverrideFov", ConfigurationType::OverrideFov},
                                                            {"ResetFov", ConfigurationType::ResetFov}});
    Class<RunConfigurationProxyData, PlaceableProxyData>("RunConfigurationProxyData")
        .Field("configurationType", &RunConfigurationProxyData::configurationType)
        .Field("customFov", &RunConfigurationProxyData::customFov)
        .Field("customZ", &RunConfigurationProxyData::customZ);
}

}
