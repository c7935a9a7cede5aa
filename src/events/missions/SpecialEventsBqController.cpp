/*
 * Turns a mission's goal into one analytics call by type, or into two for progress on a goal that
 * is done. The time left is looked up through the mission with the same goal type.
 */
#include "events/missions/SpecialEventsBqController.h"

#include "events/missions/MissionTime.h"
#include "events/missions/SpecialEventsStateController.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialEventsBqController::SendSpecialEventBqEvent(SpecialEventBqType type, const GoalState& goal,
                                                        const std::string& screenName, int change) const {
    const int64_t timeLeft = GetTimeLeftOfEvent(goal);
    switch (type) {
    case SpecialEventBqType::Show:
        return bqTracker.AddSpecialEventShow(timeLeft, screenName, goal);
    case SpecialEventBqType::Click:
        return bqTracker.AddSpecialEventClick(timeLeft, screenName, goal);
    case SpecialEventBqType::Claim:
        return bqTracker.AddSpecialEventClaim(goal);
    case SpecialEventBqType::Progress:
        bqTracker.AddSpecialEventAttempt(timeLeft, goal, change);
        // Comes after the attempt, so the step that completes a goal is reported as both an
        // attempt and a success.
        if (goal.IsGoalDone()) bqTracker.AddSpecialEventSuccess(timeLeft, goal, change);
    }
}

int64_t SpecialEventsBqController::GetTimeLeftOfEvent(const GoalState& goal) const {
    const auto mission = specialEventsStateController.GetSpecialEventState(goal.goalType);
    // The cast drops fractions: 90.7 seconds become 90.
    return mission ? static_cast<int64_t>(MissionTime::Until(mission->eventEnd).TotalSeconds()) : 0;
}

}
