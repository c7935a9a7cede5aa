#pragma once

#include "events/missions/SpecialEventState.h"

namespace Brenvik::Velmora {

/// Remembers which missions have begun since the player last saw the pop-up of new ones.
class NewSpecialEventsController {
public:
    static constexpr const char* PrefsOnStartCreatedEvents = "NewSpecialEventsController.OnStartCreatedEvents";

    void AddNewEvent(GoalType goalType) { onStartCreatedEventGoalTypes.push_back(goalType); }
    void RemoveExpiredEvent(GoalType goalType) { onStartCreatedEventGoalTypes.Remove(goalType); }
    bool AreThereNewEvents() const { return !onStartCreatedEventGoalTypes.empty(); }
    /// Those of the missions that are marked.
    SpecialEventList GetNewEvents(const SpecialEventList& activeEvents) const;
    void ClearNewEvents();

    void LoadFromPrefs();
    void SaveToPrefs() const;

private:
    Engine::List<GoalType> onStartCreatedEventGoalTypes;
};

}
