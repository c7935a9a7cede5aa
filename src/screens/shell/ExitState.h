#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// Asks whether the player wants to leave: the state below, and with the last one the game.
class ExitState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;
    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    struct Progress {
        Engine::Wired<BaseGameState> previousState; // where the question was asked
    };
    Visit<Progress> now{*this};
};

}
