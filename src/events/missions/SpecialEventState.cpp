/*
 * Describes a mission's fields to the registry and copies them into a goal. MakeGoal builds a new
 * object on each call, so what the goal counts later reaches the mission only when RefreshEvents
 * writes it back.
 */
#include "events/missions/SpecialEventState.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::shared_ptr<GoalState> SpecialEventState::MakeGoal() const {
    auto goal = std::make_shared<GoalState>();
    goal->eventType = eventType;
    goal->goalNumber = goalObjective;
    goal->goalType = goalType;
    goal->world = world;
    goal->stageName = stageName;
    goal->rewardType = rewardType;
    goal->rewardAmount = rewardsAmount;
    // The key is chosen once, by goalOneRun; InitNewGoal may replace it afterwards.
    goal->goalL10N = goalData.DescriptionKey(goalOneRun);
    goal->oneRun = goalOneRun;
    goal->difficulty = difficulty;
    // Lets a mission that becomes active again go on where it was: saved at 7 of 10, its new goal
    // starts at 7.
    goal->progress = progress;
    return goal;
}

void SpecialEventState::Register() {
    using This = SpecialEventState;
    RecordClass<This>("SpecialEventState")
        .Field("EventType", &This::eventType)
        .Field("GoalType", &This::goalType)
        .Field("GoalOneRun", &This::goalOneRun)
        .Field("GoalObjective", &This::goalObjective)
        .Field("World", &This::world)
        .Field("StageName", &This::stageName)
        .Field("RewardType", &This::rewardType)
        .Field("RewardsAmount", &This::rewardsAmount)
        .Field("EntryCondition", &This::entryCondition)
        .Field("EventStart", &This::eventStart)
        .Field("EventEnd", &This::eventEnd)
        .Field("WasSeen", &This::wasSeen)
        .Field("Locked", &This::locked)
        .Field("GoalData", &This::goalData)
        .Field("GoalConfig", &This::goalConfig)
        .Field("Difficulty", &This::difficulty)
        .Field("Progress", &This::progress);
}

}
