#pragma once

namespace Brenvik::Velmora {

class CharacterManager;
class ScoreEventProgressData;
struct MilestoneReward;
struct ScoreEventConfigurationData;

/// Gives a milestone its fallback reward in the place of a premium skin or skin part that the player already owns.
class FallbackRewardReplacer {
public:
    explicit FallbackRewardReplacer(const CharacterManager& characterManager) : characterManager(characterManager) {}

    /// A skin that was claimed in the event itself stays on show.
    void UpdateMilestoneRewardsWithFallbackItems(ScoreEventConfigurationData& configuration,
                                                 const ScoreEventProgressData& progress) const;

private:
    bool IsOwned(const MilestoneReward& reward) const;

    const CharacterManager& characterManager;
};

}
