#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Explains the points and stars of the star roulette.
class DMRouletteInfoState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
