/*
 * Stores multipliers as a list of worlds, each with its own list of reward types, and applies them
 * to reward amounts. Adding creates the world's list on first use and then overwrites or appends,
 * so a table built that way has one entry for each pair, and the first match in `Raise` is the
 * only one.
 */
#include "economy/videos/tables/IncrementalRandomRewardTable.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void IncrementalRandomRewardTable::AddNewMultiplierForWorld(Worlds world, RewardType type, float multiplier) {
    if (std::ranges::count(multiplierTable, world, &RandomRewardsWorldMultipliers::world) == 0)
        multiplierTable.push_back({.world = world, .multiplierEntries = {}});
    // The world is found for certain, because the lines above have just added it if it was
    // lacking.
    auto& entries = std::ranges::find(multiplierTable, world, &RandomRewardsWorldMultipliers::world)->multiplierEntries;
    const auto known = std::ranges::find(entries, type, &RandomRewardMultiplier::rewardType);
    if (known != entries.end())
        known->multiplier = multiplier;
    else
        entries.push_back({type, multiplier});
}

int IncrementalRandomRewardTable::Raise(Worlds world, RewardType type, int amount) const {
    const auto ofWorld = std::ranges::find(multiplierTable, world, &RandomRewardsWorldMultipliers::world);
    if (ofWorld == multiplierTable.end()) return amount;
    const auto entry = std::ranges::find(ofWorld->multiplierEntries, type, &RandomRewardMultiplier::rewardType);
    if (entry == ofWorld->multiplierEntries.end()) return amount;
    // An amount of 10 at 1.25 makes 12.5 and gives 13; at 0.25 it makes 2.5 and gives 3.
    return CeilToInt(static_cast<float>(amount) * entry->multiplier);
}

void IncrementalRandomRewardTable::Register() {
    RecordClass<RandomRewardMultiplier>("RandomRewardMultiplier")
        .Field("RewardType", &RandomRewardMultiplier::rewardType)
        .Field("Multiplier", &RandomRewardMultiplier::multiplier);
    RecordClass<RandomRewardsWorldMultipliers>("RandomRewardsWorldMultipliers")
        .Field("World", &RandomRewardsWorldMultipliers::world)
        .Field("MultiplierEntries", &RandomRewardsWorldMultipliers::multiplierEntries);
    RecordClass<IncrementalRandomRewardTable>("IncrementalRandomRewardTable")
        .Field("MultiplierTable", &IncrementalRandomRewardTable::multiplierTable);
}

}
