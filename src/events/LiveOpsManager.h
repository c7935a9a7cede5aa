#pragma once

#include "engine/objects/Object.h"
#include "events/score/ScoreEventManager.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "screens/states/StateDataPair.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class CharacterManager;
class ReminderManager;
class TutorialManager;
class UIManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqRewardingHelper;

/// Not built yet: the schedule of live events.
class LiveOpsManager : public Engine::Object {
public:
    SeasonalTokenEventManager& GetSeasonalTokenEventManager() { return seasonalTokenEventManager; }
    ScoreEventManager& GetScoreEventManager() { return scoreEventManager; }
    void ApplyProperties(VqGameStateManager&, ConfigDispatcher&, CharacterManager&, VqCurrencyManager&,
                         VqRewardingHelper&, TutorialManager&, VqBigQueryTracker&, ReminderManager&, UIManager&,
                         VqEventBus&, ABTestManager&, UserManager&) {}
    void Init() {}

    int RunnerMultiplier() const { return 1; }
    bool IsTokenEventActive() const { return false; }
    bool IsScoreEventActive() const { return false; }
    StateDataPair GetTokenEventsActionDestinationStateFromSourceState(BaseGameState&, bool /*autoTriggered*/) {
        return {};
    }
    StateDataPair GetScoreEventsActionDestinationStateFromSourceState(BaseGameState&, bool /*autoTriggered*/) {
        return {};
    }

private:
    SeasonalTokenEventManager seasonalTokenEventManager;
    ScoreEventManager scoreEventManager;
};

}
