/*
 * Keeps the daily wait and pays out the reward that ends it. Init has to run first, as it rebuilds
 * the wait from the stored time. What is stored is the beginning of the wait, so a day is added on
 * loading and taken off on saving.
 */
#include "economy/rewards/ZavavoManager.h"

#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardsManager.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

namespace {
constexpr const char* LastRewardTimePref = "DailyRewardManager.LastRewardTime";
}

void ZavavoManager::Init() {
    nextReward = Wait(UserPrefs::GetDateTime(LastRewardTimePref) + DailyTimeSpan);
    isZavavo = BuildStore::Group() == StoreGroup::Zavavo || BuildStore::Group() == StoreGroup::Dodirire;
}

Engine::TimeSpan ZavavoManager::TimeTillReward() {
    // When the limit has changed the wait, the stored time is brought into line with it, so that a
    // restart begins from the same wait.
    if (nextReward.Limit(DailyTimeSpan)) StoreLastRewardTime();
    return nextReward.Left();
}

bool ZavavoManager::CanShowOnStart() {
    // The time comes last because asking for it can write to the prefs.
    return isZavavo && !shownInRun && tutorialManager->IsBuilderTutorialDone() && TimeTillReward().ticks <= 0;
}

void ZavavoManager::GiveRewards() {
    const UserPrefs::OneSave oneSave; // neither the reward without its stamp, nor the stamp without the reward
    for (const RewardItem& reward : rewards) {
        // The credits aren't written one by one; WriteChanges does that once after the loop.
        currencyManager->Give({.currency = RewardsManager::TypeToCurrencyId(reward.type),
                               .amount = reward.amount,
                               .reason = "daily-reward",
                               .writes = false});
        rewardsManager->QueueReward(reward, "zavavo");
    }
    currencyManager->WriteChanges(false);
    ResetDailyReward();
}

void ZavavoManager::ResetDailyReward() {
    nextReward = Wait::For(DailyTimeSpan);
    StoreLastRewardTime();
}

void ZavavoManager::StoreLastRewardTime() const {
    UserPrefs::SetDateTime(LastRewardTimePref, nextReward.End() - DailyTimeSpan);
    UserPrefs::SaveDelayed();
}

}
