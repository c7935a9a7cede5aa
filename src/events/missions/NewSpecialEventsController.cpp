/*
 * Keeps goal types as marks and stores them as JSON text under one prefs key. Adding or removing a
 * mark changes memory alone, so the caller has to call SaveToPrefs afterwards.
 */
#include "events/missions/NewSpecialEventsController.h"

#include "core/prefs/UserPrefs.h"
#include "engine/registry/Records.h"

namespace Brenvik::Velmora {

using namespace Engine;

SpecialEventList NewSpecialEventsController::GetNewEvents(const SpecialEventList& activeEvents) const {
    SpecialEventList marked;
    // The result follows the order of the active missions, and a mark without an active mission
    // adds nothing.
    for (const auto& mission : activeEvents)
        if (onStartCreatedEventGoalTypes.Contains(mission->goalType)) marked.push_back(mission);
    return marked;
}

void NewSpecialEventsController::ClearNewEvents() {
    // With no marks, both the write and the delayed save are spared.
    if (onStartCreatedEventGoalTypes.empty()) return;
    onStartCreatedEventGoalTypes.clear();
    SaveToPrefs();
    UserPrefs::SaveDelayed();
}

void NewSpecialEventsController::LoadFromPrefs() {
    onStartCreatedEventGoalTypes = FromJson<List<GoalType>>(UserPrefs::GetJson(PrefsOnStartCreatedEvents));
}

void NewSpecialEventsController::SaveToPrefs() const {
    UserPrefs::SetString(PrefsOnStartCreatedEvents, ToJson(onStartCreatedEventGoalTypes).ToText());
}

}
