#pragma once

#include "engine/time/Clock.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// Covers the game while it works, and takes every action. It gives way after a while, since a phone may never answer.
class LoadingState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnUpdate() override {
        now->secondsLeft -= Engine::Clock::FrameStep();
        if (now->secondsLeft <= 0) ChangeState(nullptr);
    }
    void OnAction(GameAction, Engine::Value) override {}

private:
    struct Progress {
        float secondsLeft = 40;
    };
    Visit<Progress> now{*this};
};

}
