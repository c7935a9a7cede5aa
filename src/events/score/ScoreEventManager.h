#pragma once

#include <optional>

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "events/score/ScoreEventProgressData.h"

namespace Brenvik::Velmora {

struct ScoreEventMilestoneData;

/// Not built yet: the score event.
class ScoreEventManager : public Engine::Object {
public:
    /// The id of the event that is running, if one is.
    std::optional<std::string> ConfigurationId() const { return {}; }

    bool IsActive() const { return false; }
    bool HasPurchasedPass() const { return false; }
    void BuyBattlePass() {}
    int GetCumulativeScore() const { return 0; }
    std::string GetId() const { return {}; }
    void AddScoreToProgress(int /*score*/) {}
    int GetCurrentMilestoneIndex() const { return -1; }
    int GetCurrentMilestoneScoreProgress() const { return 0; }
    int GetCurrentMilestoneTotalScore() const { return 0; }
    int GetScoreGoalForMilestone(int /*index*/) const { return -1; }
    bool CanSomethingNewBeClaimedInGameOver() const { return false; }
    void MarkNewRewardsInGameOverAsSeen() {}
    void UpdateMilestoneRewardsWithFallbackItems() {}
    const ScoreEventMilestoneData* GetLastMilestoneUnlockedRewards() const { return nullptr; }
    ScoreEventProgressData Progress() const { return {}; }
    void RestoreState(const ScoreEventProgressData&) {}
    bool ForceScoreEventScreenOpen() const { return false; }
    bool AreAvailableRewardsUnclaimed() const { return false; }
    Engine::DateTime GetEndOfEventDateTime() const { return {}; }
};

}
