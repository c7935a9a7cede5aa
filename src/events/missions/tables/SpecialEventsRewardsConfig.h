#pragma once

#include <array>

#include "economy/boxes/tables/RewardConfig.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// What missions pay. The custom data of an item names its difficulty: "VeryEasy", "Easy", "Medium" or "Hard".
class SpecialEventsRewardsConfig : public RewardConfig {
public:
    /// Sorts the items into the pools of their difficulties. Call it once they are there.
    void Init();
    /// The difficulty runs from 0 to 3. Null if its pool is empty.
    const RewardItem* GetRandomReward(int difficulty) const;

    static void Register();

private:
    std::array<Engine::List<RewardItem>, 4> pools;
};

namespace SpecialEventsRewardsConfigParser {
/// Adds the rewards of a downloaded table. Throws ArgumentError for a negative amount, and if none can be used.
void FromJson(const Engine::Json& document, SpecialEventsRewardsConfig& config);
}

}
