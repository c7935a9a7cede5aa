/*
 * Moves missions between three lists as the clock goes on: cachedSpecialEvents holds those that
 * wait, activeEvents those the player has, and endedEvents those that left with progress. The
 * caller passes in the time and learns through callbacks which goals come and go. onRemoved runs
 * once the mission is out of activeEvents and onActivated once it is in, so GetDataForCurrentGoal
 * already finds it there. Changes stay in memory until SaveToPrefs is called.
 */
#include "events/missions/SpecialEventsStateController.h"

#include "core/util/Assert.h"
#include "engine/registry/Class.h"
#include "events/missions/MissionTime.h"
#include "events/missions/StoredRecords.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Shifts the due times and the missions that haven't started by one distance, which brings
// timeToClearEventsCount down to tomorrow. If tomorrow is day 100 and the count is due to be
// cleared on day 110, a mission from day 112 to 113 moves to 102 to 103. With day 107 or earlier
// nothing changes.
bool SpecialEventsStateController::TryToMoveBackFutureEvents(int64_t now, const GoalCallback& onRemoved) {
    EventsGenerationData& data = eventsGenerationData;
    const int64_t tomorrow = MissionTime::Tomorrow(now);
    if (data.timeToClearEventsCount <= tomorrow + 7 * MissionTime::MillisForOneDay) return false;
    // Loops over a copy, as it removes from activeEvents itself. These missions leave before the
    // shift below, which is why they keep their times.
    for (const auto& mission : SpecialEventList(activeEvents)) {
        if (mission->eventStart <= now || mission->progress == 0) continue;
        activeEvents.Remove(mission);
        endedEvents.push_back(mission);
        onRemoved(mission->goalType);
    }
    // Taken once beforehand, because the shift changes timeToClearEventsCount too.
    const int64_t ahead = data.timeToClearEventsCount - tomorrow;
    // A time smaller than the shift becomes 0 rather than negative, so it is due at once.
    const auto moveBack = [ahead](int64_t& time) { time = std::max(time, ahead) - ahead; };
    for (int64_t* due : {&data.timeToNextFreeEvent, &data.timeToNextRareEvent, &data.timeToNextNonRunningEvent,
                         &data.timeToClearEventsCount})
        moveBack(*due);
    for (const SpecialEventList* missions : {&cachedSpecialEvents, &activeEvents})
        for (const auto& mission : *missions) {
            if (mission->eventStart <= now) continue;
            moveBack(mission->eventStart);
            moveBack(mission->eventEnd);
        }
    return true;
}

// Brings back one mission at most per call. The start belongs to its time and the end doesn't: a
// mission from 1000 to 2000 can return at 1000, but not at 2000.
bool SpecialEventsStateController::TryToReturnToEndedEvents(int64_t now, const GoalCallback& onRemoved,
                                                            const GoalCallback& onActivated) {
    for (const auto& ended : SpecialEventList(endedEvents)) {
        if (now < ended->eventStart || now >= ended->eventEnd) continue;
        const auto present = std::ranges::find(activeEvents, ended->eventType, &SpecialEventState::eventType);
        if (present != activeEvents.end()) {
            const auto other = *present;
            if (other->eventStart <= now && other->progress > 0) continue; // it is this one's time too
            // The type must be free before the ended mission comes back. The one that gives way
            // isn't lost: with progress it joins the ended ones, without any it waits again.
            activeEvents.Remove(other);
            (other->progress > 0 ? endedEvents : cachedSpecialEvents).push_back(other);
            onRemoved(other->goalType);
        }
        endedEvents.Remove(ended);
        ActivateEvent(ended);
        onActivated(ended->goalType);
        return true;
    }
    return false;
}

// Goes from the back, so a removal doesn't shift the entries still to be visited, and of two due
// missions of one type the one added last wins. The type is checked anew each time, since a
// mission activated a moment ago occupies it. eventEnd isn't looked at, so passed missions have to
// be dropped before.
bool SpecialEventsStateController::TryToActivateNewEvents(int64_t now, const GoalCallback& onActivated) {
    bool activated = false;
    for (int index = cachedSpecialEvents.Count() - 1; index >= 0; --index) {
        const auto mission = cachedSpecialEvents[index];
        if (mission->eventStart > now || IsEventTypeActive(mission->eventType)) continue;
        cachedSpecialEvents.Remove(mission);
        ActivateEvent(mission);
        onActivated(mission->goalType);
        activated = true;
    }
    return activated;
}

// True can also mean that only waiting missions were dropped, for which onRemoved isn't called.
bool SpecialEventsStateController::TryToRemoveActivePassedEvents(int64_t now, const GoalCallback& onRemoved) {
    bool removed = TryToRemoveCachedPassedEvents(now);
    for (int index = activeEvents.Count() - 1; index >= 0; --index) {
        const auto mission = activeEvents[index];
        // A locked mission leaves this much before its end. Any other is still active at its very
        // end: with an eventEnd of 2000 it stays at 2000 and goes at 2001.
        const int64_t earlier = mission->locked ? MissionTime::MillisToMidnightForExtraEvents : 0;
        if (mission->eventEnd >= now + earlier) continue;
        activeEvents.Remove(mission);
        if (mission->progress > 0) endedEvents.push_back(mission);
        onRemoved(mission->goalType);
        removed = true;
    }
    // Missions join at the back, so those longest in the list go first; of eight, the first two
    // are dropped.
    constexpr int MostEndedEvents = 6;
    while (endedEvents.Count() > MostEndedEvents) endedEvents.erase(endedEvents.begin());
    return removed;
}

bool SpecialEventsStateController::TryToRemoveCachedPassedEvents(int64_t now) {
    return std::erase_if(cachedSpecialEvents, [now](const auto& mission) { return mission->eventEnd < now; }) > 0;
}

// Drops one mission at most, so only a result of false means that none is left. An objective of 5
// stays while 5 upgrades are left and goes at 4.
bool SpecialEventsStateController::TryToRemoveUnattainableEvents(int attractionsLeft) {
    for (int index = cachedSpecialEvents.Count() - 1; index >= 0; --index) {
        const auto mission = cachedSpecialEvents[index];
        if (mission->goalType != GoalType::UpgradeAttractions || mission->goalObjective <= attractionsLeft) continue;
        cachedSpecialEvents.Remove(mission);
        return true;
    }
    return false;
}

bool SpecialEventsStateController::IsEventTypeActive(EventType eventType) const {
    return std::ranges::count(activeEvents, eventType, &SpecialEventState::eventType) > 0;
}

std::shared_ptr<SpecialEventState> SpecialEventsStateController::GetSpecialEventState(GoalType goalType) const {
    const auto found = std::ranges::find(activeEvents, goalType, &SpecialEventState::goalType);
    return found == activeEvents.end() ? nullptr : *found;
}

std::shared_ptr<SpecialEventState> SpecialEventsStateController::GetActiveSpecialEvent(GoalType goalType) const {
    auto mission = GetSpecialEventState(goalType);
    Assert::IsTrue(mission != nullptr, "Didnt find special event of type {0} when GetActiveSpecialEvent() was called",
                   NameOf(goalType));
    return mission;
}

// activeEvents is emptied first, so the search for a second mission with the same goal sees only
// what this load has added.
void SpecialEventsStateController::LoadFromPrefs() {
    cachedSpecialEvents = LoadRecords<SpecialEventState>(PrefsCachedEvents);
    activeEvents.clear();
    // A mission is known by its goal, so a second one with the same goal could never be removed.
    for (const auto& mission : LoadRecords<SpecialEventState>(PrefsActiveEvents))
        if (!GetSpecialEventState(mission->goalType)) activeEvents.push_back(mission);
    endedEvents = LoadRecords<SpecialEventState>(PrefsEndedEvents);
    eventsGenerationData = FromJson<EventsGenerationData>(UserPrefs::GetJson(PrefsEventsGeneration));
}

void SpecialEventsStateController::SaveToPrefs() const {
    StoreRecords(PrefsCachedEvents, cachedSpecialEvents);
    StoreRecords(PrefsActiveEvents, activeEvents);
    StoreRecords(PrefsEndedEvents, endedEvents);
    Json progressions = Json::Array();
    // Adds the same Goal1 value for each mission, which keeps this array as long as the stored
    // activeEvents.
    for (int index = 0; index < activeEvents.Count(); ++index)
        progressions.Add(std::to_string(static_cast<int64_t>(SpecialEventProgression::Goal1)));
    UserPrefs::SetString(PrefsActiveEventsProgressions, progressions.ToText());
    UserPrefs::SetString(PrefsEventsGeneration, ToJson(eventsGenerationData).ToText());
}

void SpecialEventsStateController::Register() {
    using Data = EventsGenerationData;
    RecordClass<Data>("EventsGenerationData")
        .Field("TimeToNextFreeEvent", &Data::timeToNextFreeEvent)
        .Field("TimeToNextRareEvent", &Data::timeToNextRareEvent)
        .Field("TimeToNextNonRunningEvent", &Data::timeToNextNonRunningEvent)
        .Field("TimeToClearEventsCount", &Data::timeToClearEventsCount)
        .Field("NumberOfFreeEvents", &Data::numberOfFreeEvents)
        .Field("NumberOfWatchAdEvents", &Data::numberOfWatchAdEvents)
        .Field("LastRunningEvent", &Data::lastRunningEvent)
        .Field("NextRunningEvent", &Data::nextRunningEvent)
        .Field("LastNonRunningEvent", &Data::lastNonRunningEvent);
}

}
