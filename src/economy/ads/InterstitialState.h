#pragma once

#include "screens/shell/NativeState.h"

namespace Brenvik::Velmora {

/// An advert between two screens.
class InterstitialState : public NativeState {
public:
    using NativeState::NativeState;

    /// Enters this state if the change between the states of these names may carry an advert now.
    bool TryOpen(const std::string& currentStateName, const std::string& previousStateName);

    void OnEnter(BaseGameState* previous, Engine::Value data) override;
    void OnExit(BaseGameState* next, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;

private:
    void GiveWay();

    /// Between which states it comes, by their names.
    struct Transition {
        std::string previousState, currentState;
    };
    struct Advert {
        Transition transition;
        int showDelay = 0;     // updates, so that this state's screen is drawn before the phone takes over
        float secondsLeft = 0; // for the advert to come up
    };
    Visit<Advert> advert{*this};
};

}
