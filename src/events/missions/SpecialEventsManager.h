#pragma once

#include "core/config/ConfigListeners.h"
#include "engine/objects/Component.h"
#include "events/missions/NewSpecialEventsController.h"
#include "events/missions/SpecialEventsBqController.h"
#include "events/missions/SpecialEventsGoalController.h"
#include "events/missions/SpecialEventsStateController.h"
#include "kinds/LiveEvents.h"
#include "kinds/SeasonalConfigType.h"
#include "user/services/ReminderManager.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class BuilderStateLogic;
class PurchaseHelper;
class SeasonalTokenEventManager;
class SpecialEventsEventData;
class SpecialEventsRewardsData;
class SpecialEventsWorldsData;
class TutorialManager;
class UserManager;
class VqGameStateManager;
struct AttractionUpgradeData;

enum class BoxType : int;

/// The daily missions: it lets them begin and end on the local clock, counts their goals, and stores both. See
/// docs/missions.md.
class SpecialEventsManager : public Engine::Component,
                             public UpdateGridConfigListener,
                             public UpdateItemConfigurationListener,
                             public INotificationScheduler,
                             public ActiveMissions {
public:
    static constexpr const char* GoalsTable = "SPECIAL_EVENTS_GOALS";
    static constexpr const char* RewardsTable = "SPECIAL_EVENTS_REWARDS";
    static constexpr const char* SpecialEventDefaultNotificationKey = "localreminder.event_default_start";
    static constexpr int MaxSpecialEventsReminders = 5;
    static constexpr float RefreshTreshold = 1; // seconds

    Engine::Wired<ReminderManager> reminderManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<BuilderStateLogic> builderProgress;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<const SpecialEventsGoalsConfig> builtInGoals;
    Engine::Wired<const SpecialEventsRewardsConfig> builtInRewards;
    Engine::Ref<SpecialEventsGoalsData> specialEventsGoalsData;
    Engine::Wired<SeasonalTokenEventManager> seasonalTokenEventManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<ABTestManager> abTestManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Ref<SpecialEventsWorldsData> specialEventsWorldsData;
    Engine::Ref<SpecialEventsRewardsData> specialEventsRewardsData;
    Engine::Ref<SpecialEventsEventData> specialEventsEventData;

    /// True from the start of a mission's run until its result is left. No mission begins or ends meanwhile.
    bool isPlayerInSpecialEventRunner = false;

    Engine::CallbackList<int, int> onGoalUpdated; // the progress, and what was just added to it
    Engine::CallbackList<GoalType, EventType> onGoalFinished;
    Engine::CallbackList<> onEventCompleted; // a reward was claimed
    Engine::CallbackList<> onEventChanged;   // missions have begun or ended

    void Init();
    /// Looks at the clock once a second, outside of runs.
    void OnUpdate(bool forceUpdate);
    void OnWorldFinish() { OnUpdate(true); }
    void OnRestore() { OnUpdate(true); }
    void OnAppPause();
    void SaveToPrefs(bool immediately);

    void UpdateGridConfig(const Engine::Json& grid) override;
    /// A table with a mistake is reported, and the built-in one takes its place.
    void UpdateItemConfig(const ItemConfig& table) override;
    void UpdateItemConfigToDefault(const std::string& itemId) override;
    void OnNotificationSchedule(Engine::List<Reminder>& reminders) override;
    /// Hands the tables and the counts of the A/B test to the generator. Does nothing before `Init`.
    void InitSpecialEventsGenerator();

    // Whether the player has missions.
    bool SpecialEventsTutorialDone() const;
    bool SpecialEventDisabled() const { return specialEventDisabled; } // hidden; they still come and go
    bool SpecialEventRunsTutorialEnabled() const { return specialEventRunsTutorialEnabled; } // runs unlock them
    bool SpecialEventRunsTutorialCompleted() const;
    int RunsCountNeededForSpecialEventToBeUnlocked() const { return runsCountNeededForSpecialEventToBeUnlocked; }
    int RunsUntilMissions() const;
    /// Whether home may show the player the way to the missions, which it does once.
    bool CanShowSpecialEventTutorial(bool secondWorldReached) const;
    bool AreGoalsAndRewardsHidden() const { return areGoalsAndRewardsHidden; } // those of locked missions

    /// Adds to the goal of that type, if there is one that isn't done. Running goals count only in their own runs. The
    /// progress is in the preferences before anybody hears of it, and on the disk unless a run is still going for it.
    void TryToUpdateGoal(GoalType goalType, int amount);
    /// Tells no listener.
    bool TryToUpdateChestsGoal() override;
    /// Ends a mission whose reward the caller gives, in the same save. Throws ArgumentError if it isn't active.
    bool FinishGoal(GoalType goalType);
    void TryGiveBoxReward(BoxType boxType, int amount, const std::string& screenId);
    /// False for a run in which the goal can't be reached, because its event is over or still fetches its art.
    bool CanStart(const GoalState& goal) const;
    /// Lets a goal for one run start again. Null means the running goal.
    void TryResetRunningGoalProgress(GoalState* goal);
    void SetGoalHighScore();
    /// Does nothing without a goal.
    void SendSpecialEventBqEvent(SpecialEventBqType type, const GoalState* goal, const std::string& screenName,
                                 int change);

    const SpecialEventList& GetActiveSpecialEvents() const { return stateController.GetActiveSpecialEvents(); }
    const SpecialEventList& GetCachedSpecialEvents() const { return stateController.GetCachedSpecialEvents(); }
    int GetNumberOfActiveEvents() const { return GetActiveSpecialEvents().Count(); }
    bool IsTherePendingEvent() const { return !GetCachedSpecialEvents().empty(); }
    /// The time until the first active mission ends; zero without one.
    Engine::TimeSpan GetEarliestSpecialEventEndTime() const;
    bool AreThereUnseenEvents() const;
    void MarkEventsAsSeen();
    /// Missions that are hidden are no news until they can be seen.
    bool AreThereNewEvents() const { return !specialEventDisabled && newEventsController.AreThereNewEvents(); }
    SpecialEventList GetNewEvents() const { return newEventsController.GetNewEvents(GetActiveSpecialEvents()); }
    void ClearNewEvents() { newEventsController.ClearNewEvents(); }

    const SpecialEventsGoalController::Goals& GetActiveGoals() const { return goalController.GetActiveGoalStates(); }
    /// Throws ArgumentError if there is none.
    std::shared_ptr<GoalState> GetGoalForEvent(GoalType goalType) const {
        return goalController.GetGoalState(goalType);
    }
    bool IsGoalActive(GoalType type) const override;
    // These give null if there is none.
    std::shared_ptr<GoalState> TryGetActiveGoalState(GoalType goalType) const override {
        return goalController.TryGetActiveGoalState(goalType);
    }
    std::shared_ptr<GoalState> GetCurrentRunningGoal() const {
        return goalController.GetCurrentGoal(EventType::Running);
    }
    /// That of the mission whose run is on; null in any other run.
    std::shared_ptr<GoalState> GetGoalOfThisRun() const {
        return isPlayerInSpecialEventRunner ? GetCurrentRunningGoal() : nullptr;
    }
    std::shared_ptr<GoalState> GetCurrentNonRunningGoal() const {
        return goalController.GetCurrentGoal(EventType::NonRunning);
    }
    std::shared_ptr<GoalState> GetCurrentSpecialGoal() const {
        return goalController.GetCurrentGoal(EventType::Special);
    }
    /// -1 if there is no such goal.
    int TryToGetActiveGoalAmount(GoalType goalType) const;
    bool IsSpecialEventRewardPending() const { return goalController.IsSpecialEventRewardPending(); }

    // For debug tools. None of them saves.
    void ForceActivateEvent(const std::shared_ptr<SpecialEventState>& mission);
    void ForceDestroyEvent(GoalType goalType);
    void CacheNewEvent(std::shared_ptr<SpecialEventState> mission) {
        stateController.AddCachedEvent(std::move(mission));
    }

    static void Register();

private:
    void LoadFromPrefs();
    void RefreshEvents();
    void InitNewGoal(GoalType goalType);
    /// An event that only fetches its art again keeps its mission.
    bool CanCollectTokens() const;
    void TryRemoveInvalidTokenEventGoals();
    void FilterAttractionEvents(const AttractionUpgradeData&);

    SpecialEventsGoalController goalController;
    SpecialEventsStateController stateController;
    NewSpecialEventsController newEventsController;
    std::shared_ptr<const SpecialEventsGoalsConfig> specialEventsGoalsConfig;
    std::shared_ptr<const SpecialEventsRewardsConfig> specialEventsRewardsConfig;

    SeasonalConfigType season{};
    float refreshTime = 0;
    bool isSaveOnRunPausePending = false;
    bool areGoalsAndRewardsHidden = false;
    bool specialEventDisabled = false;
    bool specialEventRunsTutorialEnabled = false;
    int runsCountNeededForSpecialEventToBeUnlocked = 3;
};

}
