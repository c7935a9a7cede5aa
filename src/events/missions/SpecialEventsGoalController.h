#pragma once

#include "events/missions/SpecialEventState.h"

namespace Brenvik::Velmora {

/// The goals of the active missions, one for each.
class SpecialEventsGoalController {
public:
    static constexpr const char* PrefsActiveGoals = "SpecialEventsGoalController.ActiveGoals";
    using Goals = Engine::List<std::shared_ptr<GoalState>>;

    const Goals& GetActiveGoalStates() const { return activeGoals; }
    void AddGoal(std::shared_ptr<GoalState> goal) { activeGoals.push_back(std::move(goal)); }
    // Both throw ArgumentError if there is no such goal.
    void RemoveGoal(GoalType goalType) { activeGoals.Remove(GetGoalState(goalType)); }
    std::shared_ptr<GoalState> GetGoalState(GoalType goalType) const;
    // Both give null if there is none.
    std::shared_ptr<GoalState> TryGetActiveGoalState(GoalType goalType) const;
    std::shared_ptr<GoalState> GetCurrentGoal(EventType eventType) const;

    bool IsSpecialEventRewardPending() const;
    void RemoveGoalsWithoutEvents(const SpecialEventList& activeEvents);

    void LoadFromPrefs();
    void SaveToPrefs() const;

private:
    Goals activeGoals;
};

}
