#pragma once

#include "economy/rewards/RewardData.h"

namespace Brenvik {
class CachedImage;
}

namespace Brenvik::Velmora {

enum class MilestoneRewardType : int { Free, Premium, Fallback };

/// One reward of the score event.
struct MilestoneReward {
    MilestoneRewardType rewardType = MilestoneRewardType::Free;
    std::shared_ptr<CachedImage> icon;
    Rewarding::RewardData rewardData;
    int milestoneIndex = 0; // from 1
    std::string title;
    bool canPickUpThisRewardViaVideo = false; // set by the cell that offers the video

    /// A fallback stands on the premium track too.
    bool IsPremium() const { return rewardType != MilestoneRewardType::Free; }
    bool MilestoneIsSkinOrSkinPart() const { return !rewardData.skins.empty() || !rewardData.skinParts.empty(); }
    /// Whether its amount is shown as "x3", and that amount. A reward without a currency needs none.
    std::pair<bool, int> NeedsMultiplier() const;
};

/// One stop on the score event's line. Rows share it, so it may outlive its configuration.
struct ScoreEventMilestoneData {
    int milestoneIndex = 0; // from 1
    int scoreGoal = 0;      // counted from the milestone before
    std::shared_ptr<MilestoneReward> freeReward, premiumReward;
    std::shared_ptr<MilestoneReward> fallbackReward; // may be none
    int videosNeededToUnlockPremium = 0;

    /// Whether its icons are downloaded, or don't come.
    bool IsReady() const;
    void ReplacePremiumRewardWithFallbackReward() { premiumReward = fallbackReward; }
};

}
