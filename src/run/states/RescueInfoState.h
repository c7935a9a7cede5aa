#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Tells how a friend is freed. Its data is that hero's `CharacterType`.
class RescueInfoState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
