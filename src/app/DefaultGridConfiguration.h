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

namespace Engine {
class ContentCheck;
}

namespace Brenvik::Velmora {

class SpecialEventsGoalsData;

/// The built-in tables. Their owners start from them, and fall back to them if a downloaded one can't be used.
class DefaultGridConfiguration : public Engine::Asset {
public:
    BoxesManagerConfig boxesManagerConfig;
    RewardedVideoConfig rewardedVideoConfig;
    BuilderUpgradeConfig builderUpgradeConfig;
    RandomRewardVideoConfig randomRewardVideoConfig;
    SkinPurchaseConfig skinPurchaseConfig;
    IncrementalRandomRewardTable incrementalRandomRewardTable;
    Engine::Ref<SpecialEventsGoalsData> specialEventsGoalsData;
    SpecialEventsGoalsConfig specialEventsGoalsConfig;
    SpecialEventsRewardsConfig specialEventsRewardsConfig;

    /// Builds the pools and caches of the tables that have any. Call it before their owners read them.
    void Init();
    /// Whether the tables fit what they are about: islands, skins, worlds.
    void Check(Engine::ContentCheck& check) const;

    static void Register();
};

}
