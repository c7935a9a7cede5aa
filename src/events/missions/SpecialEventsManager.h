#pragma once

#include "engine/objects/Component.h"
#include "events/missions/GoalState.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class BuilderManager;
class DefaultGridConfiguration;
class PurchaseHelper;
class ReminderManager;
class RunnerManager;
class SeasonalTokenEventManager;
class UserManager;
class VqBigQueryTracker;
class VqGameStateManager;

enum class BoxType : int;
enum class SpecialEventBqEventType : int { Show, Click, Claim, Progress };

/// Not built yet: the daily missions.
class SpecialEventsManager : public Engine::Component {
public:
    Engine::Wired<ReminderManager> reminderManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<BuilderManager> builderManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<RunnerManager> runnerManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<DefaultGridConfiguration> defaultGridConfiguration;
    Engine::Wired<SeasonalTokenEventManager> seasonalTokenEventManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<ABTestManager> abTestManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;

    void OnUpdate([[maybe_unused]] bool forceUpdate) {}
    void Init() {}
    void OnAppPause() {}

    bool isPlayerInSpecialEventRunner = false;
    Engine::CallbackList<int, int> onGoalUpdated; // the progress, and what was just added to it

    std::shared_ptr<GoalState> GetCurrentRunningGoal() const { return nullptr; }
    std::vector<std::shared_ptr<GoalState>> GetActiveGoals() const { return {}; }
    bool TryToUpdateChestsGoal() { return false; }
    void TryToUpdateGoal(GoalType, int /*amount*/) {}
    void OnWorldFinish() {}
    void SetGoalHighScore() {}
    void TryResetRunningGoalProgress(GoalState*) {}
    void TryGiveBoxReward(BoxType, const std::string& /*screenId*/) {}
    bool FinishGoal(GoalType) { return false; }
    void SaveToPrefs(bool /*immediately*/) {}
    void SendSpecialEventBqEvent(SpecialEventBqEventType, const GoalState*, const std::string& /*screenName*/,
                                 int /*change*/) {}
    Engine::CallbackList<> onEventCompleted;
    void InitSpecialEventsGenerator() {}
    bool SpecialEventDisabled() const { return false; }
    int GetNumberOfActiveEvents() const { return 0; }
    bool SpecialEventRunsTutorialEnabled() const { return false; }
    bool SpecialEventRunsTutorialCompleted() const { return false; }

    static void Register();
};

}
