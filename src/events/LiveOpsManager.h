#pragma once

#include "core/config/ConfigListeners.h"
#include "events/UnlockedSkins.h"
#include "events/score/ScoreEventManager.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "screens/states/StateDataPair.h"
#include "user/SavedGameParts.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqCurrencyManager;

/// Owns the two timed events and hands each its part of the remote configuration. A new start opens an event's screen
/// once, and a new id resets its progress. Back at the event before, as after a clock that was ahead, the player has
/// theirs again.
class LiveOpsManager : public Engine::Object, public UpdateGridConfigListener, public SavedEvents {
public:
    static constexpr const char* SeasonalTokenEventString = "tEs";
    static constexpr const char* ScoreEventString = "scEs";
    static constexpr const char* TokenEventHashIdKey = "TokenEventHashId";
    static constexpr const char* ScoreEventHashIdKey = "ScoreEventHashId";
    static constexpr const char* TokenEventIdKey = "TokenEventId";
    static constexpr const char* ScoreEventIdKey = "ScoreEventId";
    static constexpr const char* TokensOfOtherEventKey = "TokenEventTokensOfOtherEvent";
    static constexpr const char* ScoreOfOtherEventKey = "ScoreEventProgressOfOtherEvent";

    void ApplyProperties(VqGameStateManager& states, ConfigDispatcher& dispatcher, CharacterManager& characters,
                         VqCurrencyManager& currencies, VqRewardingHelper& rewarding, TutorialManager& tutorials,
                         VqBigQueryTracker& tracker, ReminderManager& reminders, UIManager& ui, VqEventBus& bus,
                         ABTestManager& abTests, UserManager& user);
    void Init();
    /// An error of one event is logged and doesn't reach the other.
    void UpdateGridConfig(const Engine::Json& grid) override;

    Engine::Json BlankProgress() const override { return ScoreEventProgressData().ToBEJson(); }
    Engine::Json ProgressForBackend() const override { return scoreEventManager.ProgressForBackend(); }
    void RestoreState(const Engine::Json& progress, const Engine::Json& grid) override;
    void KeepPassOf(const Engine::Json& progress) override;

    SeasonalTokenEventManager& GetSeasonalTokenEventManager() { return seasonalTokenEventManager; }
    ScoreEventManager& GetScoreEventManager() { return scoreEventManager; }
    bool IsTokenEventActive() { return seasonalTokenEventManager.Enabled(); }
    bool IsScoreEventActive() { return scoreEventManager.IsActive(); }
    /// The multiplier that a run starts with: the pass doubles the score while its event lasts.
    int RunnerMultiplier() { return IsScoreEventActive() && scoreEventManager.HasPurchasedPass() ? 2 : 1; }

    StateDataPair GetTokenEventsActionDestinationStateFromSourceState(BaseGameState& source, bool isAutoTriggered);
    StateDataPair GetScoreEventsActionDestinationStateFromSourceState(BaseGameState& source, bool isAutoTriggered);

    /// The number by which a start is remembered. Saved games hold it, so it must never change.
    static int StartStamp(Engine::DateTime start);

private:
    void UpdateTokenEvent(const Engine::Json& node);
    void UpdateScoreEvent(const Engine::Json& node);

    SeasonalTokenEventManager seasonalTokenEventManager;
    ScoreEventManager scoreEventManager;
    UnlockedSkins unlockedSkins;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
};

}
