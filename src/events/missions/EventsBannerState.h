#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// Announces a finished mission, whose `GoalState` is its data. The state below goes on, and takes the actions.
class EventsBannerState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    struct Progress {
        bool isOver = false;
    };
    Visit<Progress> now{*this};
};

}
