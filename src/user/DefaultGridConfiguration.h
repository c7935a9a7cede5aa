#pragma once

#include "characters/roster/SkinPurchaseConfig.h"
#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "economy/videos/RewardedVideoConfig.h"
#include "engine/objects/Asset.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"

namespace Brenvik::Velmora {

/// Not built yet: the tables that count until downloaded ones arrive.
class DefaultGridConfiguration : public Engine::Asset {
public:
    BoxesManagerConfig boxesManagerConfig;
    BuilderUpgradeConfig builderUpgradeConfig;
    RewardedVideoConfig rewardedVideoConfig;
    SkinPurchaseConfig skinPurchaseConfig;

    void Init() {
        boxesManagerConfig.Init();
        builderUpgradeConfig.Init();
        skinPurchaseConfig.Init();
    }

    static void Register();
};

}
