#pragma once

#include "core/util/Wait.h"
#include "economy/rewards/RewardItem.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class RewardsManager;
class TutorialManager;
class VqCurrencyManager;

/// A fixed reward every 24 hours, in the builds for two groups of stores.
class ZavavoManager : public Engine::Object {
public:
    static constexpr Engine::TimeSpan DailyTimeSpan{Engine::TimeSpan::PerDay};

    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<RewardsManager> rewardsManager;
    const std::array<RewardItem, 2> rewards{RewardItem(RewardType::Tokens, 20, 1),
                                            RewardItem(RewardType::HeadStartBoost, 1, 1)};
    bool isZavavo = false; // this build has the reward

    void Init();
    /// Not above 0 when the reward is due, and never more than a day.
    Engine::TimeSpan TimeTillReward();
    /// Whether home opens the pop-up, which it does once in a process.
    bool CanShowOnStart();
    void SetShownInRun() { shownInRun = true; }
    /// Grants the reward whether it is due or not, and queues it for display.
    void GiveRewards();
    /// The wait begins now.
    void ResetDailyReward();

private:
    void StoreLastRewardTime() const;

    Wait nextReward;
    bool shownInRun = false;
};

}
