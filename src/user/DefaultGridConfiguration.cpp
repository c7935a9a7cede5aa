/*
 * Makes the configuration asset known to the class registry, with each of its tables as a named
 * field.
 */
#include "user/DefaultGridConfiguration.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void DefaultGridConfiguration::Register() {
    // The names are plain strings, tied to the members only by these lines. A renamed member keeps
    // its registered name, and a new table needs a line of its own.
    Engine::Class<DefaultGridConfiguration, Engine::Asset>("DefaultGridConfiguration")
        .Field("boxesManagerConfig", &DefaultGridConfiguration::boxesManagerConfig)
        .Field("builderUpgradeConfig", &DefaultGridConfiguration::builderUpgradeConfig)
        .Field("rewardedVideoConfig", &DefaultGridConfiguration::rewardedVideoConfig)
        .Field("randomRewardVideoConfig", &DefaultGridConfiguration::randomRewardVideoConfig)
        .Field("incrementalRandomRewardTable", &DefaultGridConfiguration::incrementalRandomRewardTable)
        .Field("skinPurchaseConfig", &DefaultGridConfiguration::skinPurchaseConfig)
        .Field("specialEventsGoalsConfig", &DefaultGridConfiguration::specialEventsGoalsConfig)
        .Field("specialEventsRewardsConfig", &DefaultGridConfiguration::specialEventsRewardsConfig);
}

}
