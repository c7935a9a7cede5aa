#pragma once

#include "economy/rewards/RewardItem.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class VqCurrencyManager;

/// Not built yet: the rewards that wait to be shown.
class RewardsManager : public Engine::Object {
public:
    Engine::Wired<VqCurrencyManager> currencyManager;

    void Init() {}

    void QueueReward(const std::string& /*currencyId*/, int /*amount*/, const std::string& /*source*/) {}
    std::shared_ptr<DisplayRewardItem> PeekNextReward() const { return nullptr; }
    std::shared_ptr<DisplayRewardItem> DequeueReward() { return nullptr; }
};

}
