#pragma once

#include "effects/audio/Hush.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// Stands behind the phone's wall of other games, and leads home when that closes.
class NemboState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;

private:
    void OnClose();

    struct Progress {
        Hush hush;
    };
    Visit<Progress> now{*this};
};

}
