#pragma once

#include "engine/time/Clock.h"
#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Covers the game while it works, and takes every action. It gives way after a while, since a phone may never answer.
class LoadingState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override {
        BaseGameState::OnEnter(previousState, std::move(data));
        secondsLeft = 40;
    }
    void OnUpdate() override {
        secondsLeft -= Engine::Clock::FrameStep();
        if (secondsLeft <= 0) ChangeState(nullptr);
    }
    void OnAction(GameAction, Engine::Value) override {}

private:
    float secondsLeft = 0;
};

}
