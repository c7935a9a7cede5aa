/*
 * Gathers eight configuration tables in one asset. They are held by value, so they live and die
 * with the asset, and a pointer to one of them must not outlast it. Register describes the fields,
 * and Init prepares the tables.
 */
#pragma once

#include "characters/roster/SkinPurchaseConfig.h"
#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "economy/videos/RewardedVideoConfig.h"
#include "economy/videos/tables/IncrementalRandomRewardTable.h"
#include "economy/videos/tables/RandomRewardVideoConfig.h"
#include "engine/objects/Asset.h"
#include "events/missions/tables/SpecialEventsGoalsConfig.h"
#include "events/missions/tables/SpecialEventsRewardsConfig.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"

namespace Brenvik::Velmora {

/// Not built yet: the tables that count until downloaded ones arrive.
class DefaultGridConfiguration : public Engine::Asset {
public:
    BoxesManagerConfig boxesManagerConfig;
    BuilderUpgradeConfig builderUpgradeConfig;
    RewardedVideoConfig rewardedVideoConfig;
    RandomRewardVideoConfig randomRewardVideoConfig;
    SkinPurchaseConfig skinPurchaseConfig;
    SpecialEventsGoalsConfig specialEventsGoalsConfig;
    SpecialEventsRewardsConfig specialEventsRewardsConfig;
    IncrementalRandomRewardTable incrementalRandomRewardTable;

    // Neither the constructor nor Register calls this, so it is up to the owner of the asset.
    // rewardedVideoConfig and incrementalRandomRewardTable get no call here.
    void Init() {
        boxesManagerConfig.Init();
        builderUpgradeConfig.Init();
        randomRewardVideoConfig.Init();
        skinPurchaseConfig.Init();
        specialEventsGoalsConfig.Init();
        specialEventsRewardsConfig.Init();
    }

    static void Register();
};

}
