#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// A pop-up that the back key and its close button leave for the state below.
class ClosableState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnAction(GameAction gameAction, Engine::Value data) override {
        if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
            ChangeState(nullptr);
        else
            BaseGameState::OnAction(gameAction, std::move(data));
    }
};

}
