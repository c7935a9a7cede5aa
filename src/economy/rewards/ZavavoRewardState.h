#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Offers the daily reward of two groups of stores. It leaves when the last of the claimed rewards has been shown.
class ZavavoRewardState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void Claim();
};

}
