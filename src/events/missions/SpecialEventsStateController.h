#pragma once

#include <functional>

#include "events/missions/SpecialEventState.h"

namespace Brenvik::Velmora {

class SpecialEventsRewardsConfig;

/// What the generator remembers. The times say when something is due, see MissionTime; at first all is.
struct EventsGenerationData {
    int64_t timeToNextFreeEvent = 0, timeToNextRareEvent = 0, timeToNextNonRunningEvent = 0, timeToClearEventsCount = 0;
    int64_t numberOfFreeEvents = 0, numberOfWatchAdEvents = 0; // today's running missions
    GoalType lastRunningEvent = GoalType::None, nextRunningEvent = GoalType::None;
    GoalType lastNonRunningEvent = GoalType::UpgradeAttractions;
};

/// The missions themselves: it draws them, keeps them waiting until their start, and drops them at their end. At most
/// one of each `EventType` is active. The drawing is in SpecialEventsGeneration.cpp.
class SpecialEventsStateController {
public:
    static constexpr const char* PrefsActiveEvents = "SpecialEventsStateController.ActiveEventsV2";
    static constexpr const char* PrefsActiveEventsProgressions =
        "SpecialEventsStateController.ActiveEventsProgressionsV2";
    static constexpr const char* PrefsCachedEvents = "SpecialEventsStateController.CachedEventsV2";
    static constexpr const char* PrefsEndedEvents = "SpecialEventsStateController.EndedEvents";
    static constexpr const char* PrefsEventsGeneration = "SpecialEventsStateController.EventsGeneration";
    static constexpr int ConvertCoinsToGemsRewardInGems = 80;
    using GoalCallback = std::function<void(GoalType)>;

    Engine::Ref<SpecialEventsGoalsData> specialEventsGoalsData;

    /// The counts are running missions a day: free ones, and those for a video, of which -1 means any number.
    void InitSpecialEventsGenerator(std::shared_ptr<const SpecialEventsGoalsConfig> goals,
                                    std::shared_ptr<const SpecialEventsRewardsConfig> rewards, int freeCount,
                                    int watchAdCount);

    // Each returns whether it has changed something.
    /// Moves back what a clock has drawn that was more than a week ahead, or it would keep other missions away until
    /// then. Those with progress end, and keep their time.
    bool TryToMoveBackFutureEvents(int64_t now, const GoalCallback& onRemoved);
    /// A mission with progress that a wrong clock has ended goes on when its time is back.
    bool TryToReturnToEndedEvents(int64_t now, const GoalCallback& onRemoved, const GoalCallback& onActivated);
    bool TryToGenerateNewEvents(int64_t now);
    bool TryToActivateNewEvents(int64_t now, const GoalCallback& onActivated);
    bool TryToRemoveActivePassedEvents(int64_t now, const GoalCallback& onRemoved);
    bool TryToRemoveCachedPassedEvents(int64_t now);
    /// Drops a waiting mission that asks for more upgrades than are left.
    bool TryToRemoveUnattainableEvents(int attractionsLeft);

    const SpecialEventList& GetActiveSpecialEvents() const { return activeEvents; }
    const SpecialEventList& GetCachedSpecialEvents() const { return cachedSpecialEvents; } // those that wait
    bool IsEventTypeActive(EventType eventType) const;
    /// The active mission of that goal, or null.
    std::shared_ptr<SpecialEventState> GetSpecialEventState(GoalType goalType) const;
    // Both throw ArgumentError if no such mission is active.
    std::shared_ptr<GoalState> GetDataForCurrentGoal(GoalType goalType) const {
        return GetActiveSpecialEvent(goalType)->MakeGoal();
    }
    void RemoveEvent(GoalType goalType) { activeEvents.Remove(GetActiveSpecialEvent(goalType)); }

    void ActivateEvent(std::shared_ptr<SpecialEventState> mission) { activeEvents.push_back(std::move(mission)); }
    void AddCachedEvent(std::shared_ptr<SpecialEventState> mission) {
        cachedSpecialEvents.push_back(std::move(mission));
    }
    void ClearCachedEvents() { cachedSpecialEvents.clear(); }

    void LoadFromPrefs();
    void SaveToPrefs() const;

    static void Register();

private:
    enum class RunningKind { Daily, ExtraFree, ExtraWatchAd, Tomorrow };

    std::shared_ptr<SpecialEventState> GetActiveSpecialEvent(GoalType goalType) const;
    std::optional<RunningKind> RunningKindDue(int64_t now) const;
    void GenerateRandomRunningEvent(int64_t now, RunningKind kind);
    void GenerateNonRunningEvent(int64_t now);
    void GenerateRareEvents(int64_t now);
    /// Adds a mission to those that wait, unless the tables can't make one of that goal.
    void Generate(GoalType goalType, int64_t start, int64_t end, bool locked);

    SpecialEventList cachedSpecialEvents, activeEvents;
    SpecialEventList endedEvents; // the latest with progress
    EventsGenerationData eventsGenerationData;
    std::shared_ptr<const SpecialEventsGoalsConfig> specialEventsGoalsConfig;
    std::shared_ptr<const SpecialEventsRewardsConfig> specialEventsRewardsConfig;
    int numberOfDailyFreeEvents = 1, numberOfDailyWatchAdEvents = 0;
};

}
