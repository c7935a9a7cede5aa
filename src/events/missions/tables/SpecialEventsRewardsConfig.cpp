/*
 * Reads the rewards of missions from a downloaded table and draws one for a difficulty. FromJson
 * adds the usable rows to the items, Init copies these into one pool per difficulty, and
 * GetRandomReward draws from a pool, so it finds nothing until Init has run.
 */
#include "events/missions/tables/SpecialEventsRewardsConfig.h"

#include "core/util/Assert.h"
#include "engine/registry/Class.h"
#include "events/missions/tables/WeightedDraw.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialEventsRewardsConfig::Init() {
    // The position of a name is its difficulty and the index of its pool. An item with another
    // text lands in no pool and is never drawn.
    constexpr std::array names{"VeryEasy", "Easy", "Medium", "Hard"};
    for (size_t difficulty = 0; difficulty < pools.size(); ++difficulty) {
        pools[difficulty].clear();
        for (const RewardItem& item : items)
            if (item.customData == names[difficulty]) pools[difficulty].push_back(item);
    }
}

// The result points into the pool, so the next Init invalidates it.
const RewardItem* SpecialEventsRewardsConfig::GetRandomReward(int difficulty) const {
    return DrawByWeight(pools.at(static_cast<size_t>(difficulty)), &RewardItem::relativeProbability);
}

void SpecialEventsRewardsConfig::Register() {
    RecordClass<SpecialEventsRewardsConfig>("SpecialEventsRewardsConfig")
        .Field("Items", &SpecialEventsRewardsConfig::items);
}

void SpecialEventsRewardsConfigParser::FromJson(const Json& document, SpecialEventsRewardsConfig& config) {
    const std::vector<Json> items = document.Items();
    Assert::IsTrue(!items.empty(), "No rewards in array");
    for (const Json& item : items) {
        const Json reward = item["re"];
        const RewardType type = RewardItem::GetRewardType(reward["t"].AsText(), reward["v"].AsText());
        const int weight = item["r"].AsInt();
        const int amount = reward["a"].AsInt();
        // Rows without a weight, a type or an amount are skipped before the sign is tested: an
        // amount of -5 throws only in a row that would otherwise count.
        if (weight <= 0 || type == RewardType::None || amount == 0) continue;
        Assert::IsTrue(amount > 0, "Invalid amount {0}", amount);
        config.AddItem(RewardItem(type, amount, weight, item["e"].AsText()));
    }
    Assert::IsTrue(!config.items.empty(), "No Special Events Rewards Config defined");
}

}
