#pragma once

#include <string>

#include "screens/RewardType.h"

namespace Brenvik::Velmora {

/// Not built yet: one reward.
struct RewardItem {
    RewardType type = RewardType::None;
    int amount = 0;

    static bool IsBoxReward(RewardType) { return false; }
    static std::string GetCurrencyIdForRewardType(RewardType) { return {}; }
};

/// A reward that waits to be shown.
struct DisplayRewardItem : RewardItem {
    std::string source; // for analytics
};

}
