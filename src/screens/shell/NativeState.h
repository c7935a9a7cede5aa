#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// The base of states in which the phone shows something of its own over the game. It is left once that has gone.
class NativeState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    /// Where to go then; without it to the state below.
    void SetNextState(BaseGameState* state, Engine::Value data);
    bool CanceledByNative() const { return now->canceledByNative; }

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState*, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;
    void OnAppResume() override;
    virtual void OnComeback();

protected:
    struct Progress {
        Engine::Wired<BaseGameState> nextState;
        Engine::Value nextData;
        bool triggerClose = false; // leave with the next update
        bool canceledByNative = false;
    };
    Visit<Progress> now{*this};
};

}
