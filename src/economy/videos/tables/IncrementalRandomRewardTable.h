#pragma once

#include "engine/objects/List.h"
#include "kinds/Worlds.h"
#include "screens/RewardType.h"

namespace Brenvik::Velmora {

struct RandomRewardMultiplier {
    RewardType rewardType = RewardType::None;
    float multiplier = 1;
};

struct RandomRewardsWorldMultipliers {
    Worlds world = Worlds::None;
    Engine::List<RandomRewardMultiplier> multiplierEntries;
};

/// How much more the wheel gives in later worlds.
struct IncrementalRandomRewardTable {
    Engine::List<RandomRewardsWorldMultipliers> multiplierTable;

    /// Takes the place of an earlier multiplier for the same world and type.
    void AddNewMultiplierForWorld(Worlds world, RewardType type, float multiplier);
    /// Rounded up; unchanged without a multiplier.
    int Raise(Worlds world, RewardType type, int amount) const;

    static void Register();
};

}
