/*
 * Claims a mission by one of two paths: a box is given and described in state data for the caller
 * to open, while a currency is paid out and queued. The claim is reported first, then the reward
 * is given, and the goal is finished last. The box path alone returns data.
 */
#include "events/missions/ClaimMission.h"

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::shared_ptr<BoxesRewardStateData> ClaimMission(VqGameStateManager& game, const GoalState& goal,
                                                   const std::string& screenName) {
    SpecialEventsManager& missions = *game.specialEventsManager;
    const UserPrefs::OneSave oneSave; // paid and finished, or neither
    missions.SendSpecialEventBqEvent(SpecialEventBqType::Claim, &goal, "", 0);
    std::shared_ptr<BoxesRewardStateData> box;
    if (RewardItem::IsBoxReward(goal.rewardType)) {
        // This becomes the data of the state after the box, marked as coming from a reward.
        auto afterwards = BountyBoxesStateData::Entrance();
        afterwards->fromReward = true;
        box = std::make_shared<BoxesRewardStateData>();
        box->boxType = BoxesManager::GetBoxTypeFromRewardType(goal.rewardType);
        box->rewards = game.boxesManager->GetBoxRewards(box->boxType);
        box->nextStateData = afterwards;
        box->source = "mission";
        // At least one box is asked for: an amount of 0 passes 1, and 3 passes 3.
        missions.TryGiveBoxReward(box->boxType, std::max(goal.rewardAmount, 1), screenName);
    } else if (const std::string currency = RewardsManager::TypeToCurrencyId(goal.rewardType); !currency.empty()) {
        game.currencyManager->Give(
            {.currency = currency, .amount = goal.rewardAmount, .reason = "mission", .item = NameOf(goal.goalType)});
        game.rewardsManager->QueueReward(RewardItem(goal.rewardType, goal.rewardAmount, 1), "mission");
    }
    // Reached on both paths, and also when the reward is neither a box nor a currency, so such a
    // goal ends without a payment.
    missions.FinishGoal(goal.goalType);
    return box;
}

}
