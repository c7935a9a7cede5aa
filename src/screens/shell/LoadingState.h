#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Covers the game while it works, and takes every action.
class LoadingState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;
    void OnAction(GameAction, Engine::Value) override {}
};

}
