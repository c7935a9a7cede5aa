#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Tells after a run that rewards of the score event wait, and leads to them.
class ScoreEventGameOverClaimRewardsState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
