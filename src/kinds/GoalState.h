#pragma once

#include <string>

#include "kinds/GoalType.h"
#include "kinds/Worlds.h"
#include "screens/RewardType.h"

namespace Brenvik::Velmora {

/// Where a mission is fulfilled: in a run of its own, in the hub, or not at all, since it is an offer for one day.
enum class EventType : int { None, Running, NonRunning, Special };

/// What an active mission asks for, how far the player is, and what it pays.
struct GoalState {
    EventType eventType = EventType::None;
    int goalNumber = 0;
    GoalType goalType = GoalType::None;
    Worlds world = Worlds::None;
    std::string stageName;
    RewardType rewardType = RewardType::None;
    int rewardAmount = 0;
    int progress = 0;
    std::string goalL10N;      // the key of its text
    bool oneRun = false;       // it has to be reached in a single run
    int highScore = 0;         // the progress of the last run
    int goalAttemptSeqNum = 0; // runs started for it
    int difficulty = 0;

    bool IsGoalDone() const { return progress >= goalNumber; }
    /// How much of it is done, from 0 to 1.
    float Share() const { return IsGoalDone() ? 1 : static_cast<float>(progress) / static_cast<float>(goalNumber); }
    void TryToResetGoalProgress() {
        if (oneRun && !IsGoalDone()) progress = 0;
    }
    void SetGoalHighScore() { highScore = progress; }
    std::string ToString() const;

    static void Register();
};

}
