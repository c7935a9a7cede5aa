#pragma once

#include <memory>
#include <vector>

#include "economy/rewards/RewardItem.h"

namespace Brenvik::Velmora {

/// One piece of the wheel.
struct RouletteRewardItem : RewardItem {
    int index = 0;
    bool isJackpot = false;
    std::shared_ptr<RewardItem> secondaryRewardItem; // during a token event; may be none

    RouletteRewardItem(RewardType type, int amount, int probability, int index, bool isJackpot)
        : RewardItem(type, amount, probability), index(index), isJackpot(isJackpot) {}

    std::shared_ptr<RewardItem> TakeSecondaryReward() override { return std::move(secondaryRewardItem); }
};

/// A wheel whose winner is drawn already.
struct RouletteConfiguration {
    std::vector<std::shared_ptr<RouletteRewardItem>> displayItems;
    std::shared_ptr<RouletteRewardItem> selectedReward; // one of them
};

}
