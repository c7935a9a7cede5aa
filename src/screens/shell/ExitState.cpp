/*
 * Asks a question over the state it was opened from: back or cancel returns there, and Ok leaves
 * that state as well.
 */
#include "screens/shell/ExitState.h"

#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void ExitState::OnLoad(BaseGameState* previous, Engine::Value data) {
    BaseGameState::OnLoad(previous, std::move(data));
    now->previousState = previous;
}

void ExitState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Cancel:
        ChangeState(now->previousState);
        break;
    case GameAction::Ok:
        // The question has to go first, or the manager's call would meet it instead of the state
        // below.
        ChangeState(nullptr);                   // the question
        gameStateManager->ChangeState(nullptr); // what lies below it
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
