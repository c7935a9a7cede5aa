#pragma once

#include "engine/values/DateTime.h"

namespace Brenvik::Velmora {

class ScoreEventManager;
class VqBigQueryTracker;
class VqGameStateManager;

/// The analytics events of the score event. They are recorded whichever groups are active.
class ScoreEventAnalytics {
public:
    ScoreEventAnalytics(VqBigQueryTracker& tracker, const VqGameStateManager& states, const ScoreEventManager& event)
        : tracker(tracker), gameStateManager(states), scoreEventManager(event) {}

    void OnScoreEventStart(Engine::DateTime end, const std::string& eventId) const;
    void OnScoreEventEnd(int score, const std::string& eventId) const;
    void OnScreenEnter(const std::string& eventId, const std::string& previousScreen, int score, bool isAuto) const;
    void AddRewardClaimed(const std::string& rewardId, bool isPremium, int milestoneIndex, int amount, bool hasPass,
                          const std::string& eventId) const;
    /// One step of the offer of a video for a premium reward. An empty screen stands for the current state.
    void AddVideoOfferGenericEvent(const std::string& step, int milestoneIndex, const std::string& screen) const;

private:
    VqBigQueryTracker& tracker;
    const VqGameStateManager& gameStateManager;
    const ScoreEventManager& scoreEventManager;
};

}
