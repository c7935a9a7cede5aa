/*
 * Walks through the milestones of a score event and swaps premium rewards that the player already
 * owns for their fallbacks. The configuration is changed in place, while the progress and the
 * character manager are only read.
 */
#include "events/score/FallbackRewardReplacer.h"

#include "characters/CharacterManager.h"
#include "economy/rewards/RewardItem.h"
#include "events/score/ScoreEventConfigurationData.h"
#include "events/score/ScoreEventProgressData.h"

namespace Brenvik::Velmora {

void FallbackRewardReplacer::UpdateMilestoneRewardsWithFallbackItems(ScoreEventConfigurationData& configuration,
                                                                     const ScoreEventProgressData& progress) const {
    for (const auto& milestone : configuration.contentConfiguration.milestones) {
        const int index = milestone->milestoneIndex;
        // Owning a skin because this very milestone gave it is no reason to swap. If the fallback
        // was collected instead, the swap is made again.
        const bool wasTakenItself = progress.IsMilestoneRewardAlreadyClaimed(index, true) &&
                                    !progress.WasMilestoneRewardCollectedAsFallback(index, true);
        if (milestone->fallbackReward && !wasTakenItself && IsOwned(*milestone->premiumReward))
            milestone->ReplacePremiumRewardWithFallbackReward();
    }
}

bool FallbackRewardReplacer::IsOwned(const MilestoneReward& reward) const {
    const Rewarding::RewardData& data = reward.rewardData;
    // Skin parts take precedence over skins: owning any one part is enough, whereas a skin needs
    // all its parts, and only the first skin is looked at. A reward with neither never counts as
    // owned.
    if (data.skinParts.empty()) return !data.skins.empty() && characterManager.CharacterHasAllParts(data.skins[0]);
    return std::ranges::any_of(data.skinParts, [this](const std::string& id) {
        const auto [skinId, part] = RewardItem::GetSkinPartFromString(id, &characterManager);
        return characterManager.IsSkinPartUnlocked(skinId, part);
    });
}

}
