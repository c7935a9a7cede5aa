#pragma once

#include "events/missions/GoalType.h"
#include "run/track/Worlds.h"
#include "screens/RewardType.h"
#include <string>

namespace Brenvik::Velmora {

enum class EventType : int { None, Running, NonRunning, Special };

/// Not built yet: the goal of one mission.
struct GoalState {
    EventType eventType = EventType::None;
    int difficulty = 0;
    GoalType goalType = GoalType::None;
    Worlds world = Worlds::None;
    std::string stageName;
    bool oneRun = false;  // it has to be reached in a single run
    std::string goalL10N; // the key of its text
    int progress = 0;
    int goalNumber = 0;
    int highScore = 0;
    int goalAttemptSeqNum = 0;
    RewardType rewardType = RewardType::None;
    int rewardAmount = 0;

    bool IsGoalDone() const { return progress >= goalNumber; }
};

}
