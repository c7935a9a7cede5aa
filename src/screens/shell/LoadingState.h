#pragma once

#include "engine/time/Clock.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// Covers the game while it works, and takes every action. A phone may never answer: soon the player may leave, and in
/// the end it gives way by itself.
class LoadingState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnUpdate() override {
        now->secondsLeft -= Engine::Clock::FrameStep();
        if (now->secondsLeft <= 0) ChangeState(nullptr);
    }
    void OnAction(GameAction gameAction, Engine::Value) override {
        const bool leaves = gameAction == GameAction::Skip || gameAction == GameAction::BackButton;
        if (leaves && now->secondsLeft < MostSeconds - 4) ChangeState(nullptr);
    }

private:
    static constexpr float MostSeconds = 40;
    struct Progress {
        float secondsLeft = MostSeconds;
    };
    Visit<Progress> now{*this};
};

}
