/*
 * Holds the goals of the active missions and finds them by a plain search in list order. The list
 * must match the active missions, which live in another controller: RemoveGoalsWithoutEvents drops
 * what has no mission, and the manager adds what is missing.
 */
#include "events/missions/SpecialEventsGoalController.h"

#include "core/util/Assert.h"
#include "engine/registry/Class.h"
#include "events/missions/StoredRecords.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::shared_ptr<GoalState> SpecialEventsGoalController::GetGoalState(GoalType goalType) const {
    auto goal = TryGetActiveGoalState(goalType);
    Assert::IsTrue(goal != nullptr, "Didnt find goal of type {0} when GetGoalState() was called", NameOf(goalType));
    return goal;
}

std::shared_ptr<GoalState> SpecialEventsGoalController::TryGetActiveGoalState(GoalType goalType) const {
    const auto found = std::ranges::find(activeGoals, goalType, &GoalState::goalType);
    return found == activeGoals.end() ? nullptr : *found;
}

std::shared_ptr<GoalState> SpecialEventsGoalController::GetCurrentGoal(EventType eventType) const {
    // Several goals may share an event type; the one that comes first in the list wins.
    const auto found = std::ranges::find(activeGoals, eventType, &GoalState::eventType);
    return found == activeGoals.end() ? nullptr : *found;
}

bool SpecialEventsGoalController::IsSpecialEventRewardPending() const {
    // Finished goals of type Special are left out, so they never count as a pending reward.
    return std::ranges::any_of(
        activeGoals, [](const auto& goal) { return goal->eventType != EventType::Special && goal->IsGoalDone(); });
}

void SpecialEventsGoalController::RemoveGoalsWithoutEvents(const SpecialEventList& activeEvents) {
    // The missions must be loaded before this is called, since an empty list removes every goal.
    std::erase_if(activeGoals, [&](const auto& goal) {
        return std::ranges::count(activeEvents, goal->goalType, &SpecialEventState::goalType) == 0;
    });
}

void SpecialEventsGoalController::LoadFromPrefs() { activeGoals = LoadRecords<GoalState>(PrefsActiveGoals); }

// Callers that need the result on disk at once follow this with UserPrefs::Save.
void SpecialEventsGoalController::SaveToPrefs() const { StoreRecords(PrefsActiveGoals, activeGoals); }

}
