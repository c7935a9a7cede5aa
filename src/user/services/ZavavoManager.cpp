/*
 * Pays out a timed reward in the builds of two store groups. Init reads the time of the last
 * reward, CanShowOnStart weighs it against the other conditions, and GiveRewards pays and starts
 * the wait again. The time is kept in a member and in the preferences, and ResetDailyReward sets
 * both together.
 */
#include "user/services/ZavavoManager.h"

#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/time/Clock.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

namespace {
constexpr const char* LastRewardTimePref = "DailyRewardManager.LastRewardTime";
}

void ZavavoManager::Init() {
    lastDailyRewardTime = UserPrefs::GetDateTime(LastRewardTimePref);
    isZavavo = BuildStore::Group() == StoreGroup::Zavavo || BuildStore::Group() == StoreGroup::Dodirire;
    // A last time that lies in the future, as after the clock was set back, becomes now.
    if (TimeSinceReward().ticks < 0) ResetDailyReward();
}

Engine::TimeSpan ZavavoManager::TimeSinceReward() const { return Engine::Clock::UtcNow() - lastDailyRewardTime; }

bool ZavavoManager::CanShowOnStart() const {
    return isZavavo && !shownInRun && tutorialManager->IsBuilderTutorialDone() && TimeTillReward().ticks <= 0;
}

// Doesn't ask whether a reward is due; that is left to the caller.
void ZavavoManager::GiveRewards() {
    const UserPrefs::OneSave oneSave; // neither the reward without its stamp, nor the stamp without the reward
    for (const RewardItem& reward : rewards) {
        currencyManager->GotFreeCurrency(RewardsManager::TypeToCurrencyId(reward.type), reward.amount, "daily-reward",
                                         "", false, true);
        rewardsManager->QueueReward(reward, "zavavo");
    }
    currencyManager->WriteChanges(false);
    ResetDailyReward();
}

void ZavavoManager::ResetDailyReward() {
    lastDailyRewardTime = Engine::Clock::UtcNow();
    UserPrefs::SetDateTime(LastRewardTimePref, lastDailyRewardTime);
    UserPrefs::SaveDelayed();
}

}
