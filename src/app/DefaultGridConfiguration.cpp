/*
 * Prepares the built-in tables and describes them to the engine, so that content can fill them by
 * name and the content check can examine them.
 */
#include "app/DefaultGridConfiguration.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "events/missions/tables/SpecialEventsGoalsData.h"

namespace Brenvik::Velmora {

// The tables not listed here are used as they were loaded.
void DefaultGridConfiguration::Init() {
    boxesManagerConfig.Init();
    builderUpgradeConfig.Init();
    randomRewardVideoConfig.Init();
    skinPurchaseConfig.Init();
    specialEventsGoalsConfig.Init();
    specialEventsRewardsConfig.Init();
}

void DefaultGridConfiguration::Register() {
    using This = DefaultGridConfiguration;
    // The strings are the keys under which content stores the values, so renaming one means
    // changing the content as well.
    Engine::Class<This, Engine::Asset>("DefaultGridConfiguration")
        .Field("boxesManagerConfig", &This::boxesManagerConfig)
        .Field("rewardedVideoConfig", &This::rewardedVideoConfig)
        .Field("builderUpgradeConfig", &This::builderUpgradeConfig)
        .Field("randomRewardVideoConfig", &This::randomRewardVideoConfig)
        .Field("skinPurchaseConfig", &This::skinPurchaseConfig)
        .Field("incrementalRandomRewardTable", &This::incrementalRandomRewardTable)
        .Field("specialEventsGoalsData", &This::specialEventsGoalsData)
        .Field("specialEventsGoalsConfig", &This::specialEventsGoalsConfig)
        .Field("specialEventsRewardsConfig", &This::specialEventsRewardsConfig);

    // The check is registered by type and gets a plain Object, which is why the cast below can
    // rely on This.
    Engine::ContentCheck::Add(typeid(This), [](Engine::Object& defaults, Engine::ContentCheck& check) {
        static_cast<This&>(defaults).Check(check);
    });
}

}
