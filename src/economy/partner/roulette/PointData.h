#pragma once

#include <string_view>

#include "screens/RewardType.h"

namespace Brenvik::Velmora {

/// What one point of the star roulette gives.
struct PointData {
    int pointType; // the number of the point, from 1
    RewardType rewardType = RewardType::None;
    bool isStar; // a star in place of an item
    int rewardCount;

    /// The type as the remote configuration names it. An unknown one gives nothing.
    PointData(int pointNumber, std::string_view type, int count)
        : pointType(pointNumber), isStar(type == "starPoint"), rewardCount(count) {
        if (type == "coin") rewardType = RewardType::Coins;
        if (type == "gem") rewardType = RewardType::Gems;
        if (type == "freeBox") rewardType = RewardType::FreeBox;
        if (type == "raccoonBox") rewardType = RewardType::RaccoonBox;
        if (type == "premiumBox") rewardType = RewardType::PremiumBox;
    }
};

}
