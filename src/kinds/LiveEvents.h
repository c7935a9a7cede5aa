#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/maths/Vectors.h"
#include "kinds/GoalType.h"

/// What prizes, balances and purchases ask of the events that `src/events` runs.
namespace Brenvik::Velmora {

struct GoalState;

/// The seasonal token event: `SeasonalTokenEventManager`.
class TokenEvent {
public:
    struct WheelColours {
        std::optional<Engine::Colour> picture, outline;
    };

    /// Asking is what starts and ends it.
    virtual bool Enabled() = 0;
    /// Whether only a download keeps the player's event from going on: its art, or the list of events itself.
    virtual bool IsWaitingForDownload() const = 0;
    /// Empty unless the event is enabled.
    virtual std::string GetTokenId() = 0;
    virtual std::optional<std::string> ConfigurationId() const = 0;
    /// Of tokens beside another prize. None without an event.
    virtual std::optional<WheelColours> ColoursOnWheel() const = 0;
    /// The wheel's next prize is its smallest amount of seasonal tokens.
    virtual bool ForceRouletteTokenReward() const = 0;
    virtual void SetForceRouletteTokenReward(bool value) = 0;

protected:
    ~TokenEvent() = default;
};

/// The event for points, with its battle pass: `ScoreEventManager`.
class ScoreEvent {
public:
    /// The source of its rewards and spendings, in analytics.
    static constexpr const char* Source = "score-event";

    /// Empty unless the event is on. Asking is what starts and ends it.
    virtual std::string GetId() = 0;
    virtual void BuyBattlePass() = 0;

protected:
    ~ScoreEvent() = default;
};

/// The missions that the player has: `SpecialEventsManager`.
class ActiveMissions {
public:
    virtual bool IsGoalActive(GoalType type) const = 0;
    /// None when no such mission is on.
    virtual std::shared_ptr<GoalState> TryGetActiveGoalState(GoalType type) const = 0;
    /// Counts an opened box. True when that has completed a mission.
    virtual bool TryToUpdateChestsGoal() = 0;

protected:
    ~ActiveMissions() = default;
};

}
