/*
 * Closes an information screen on back, close or OK, and hands other actions to the base class.
 */
#pragma once

#include "screens/states/BaseGameState.h"
#include "screens/states/GameAction.h"

namespace Brenvik::Velmora {

/// Tells that missions come with the second island.
class EventsInfoState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnAction(GameAction gameAction, Engine::Value data) override {
        // The three actions have the same effect, and their data is ignored.
        if (gameAction == GameAction::BackButton || gameAction == GameAction::Close || gameAction == GameAction::Ok)
            ChangeState(nullptr);
        else
            BaseGameState::OnAction(gameAction, std::move(data));
    }
};

}
