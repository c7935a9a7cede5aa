#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Asks for a rating in the store after a run: three times at most, and never again after a yes or a no.
class RateAppState : public BaseGameState {
public:
    static constexpr const char* HasRatedKey = "RateThisAppDialogState.HasRated";
    static constexpr const char* HasPressedDontLikeKey = "RateThisAppDialogState.HasPressedDontLike";
    static constexpr const char* NumberOfShowedKey = "RateThisAppDialogState.NumberOfShowed";

    using BaseGameState::BaseGameState;

    /// Opens if the request is due after the state of that name.
    bool TryOpen(const std::string& previousStateName);

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnExit(BaseGameState*, Engine::Value) override { triggerClose = false; }

    bool triggerClose = false; // the phone's own dialog is open, and this one closes with the next frame

private:
    bool IsRatingReady(const std::string& previousStateName) const;
    bool EnoughRunsCompletedAndUpgradesDone() const;
    std::string ConfiguredUrl() const;

    std::string url; // of the store's page, as it was on entering
};

}
