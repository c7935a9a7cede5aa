#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Tells how many runs are missing before missions come. That number is its data.
class UnlockSpecialEventsState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
