#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Asks for the player's gender, at most once in each start of the game. Any action closes it.
class GenderGateState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    bool CanOpen() const;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    bool wasOpened = false;
};

}
