#include "hub/home/HomeState.h"

#include "screens/haptics/HapticManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void HomeState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    gameStateManager->hapticManager->isOutsideLoadingScreen = true;
}

void HomeState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::BackButton)
        gameStateManager->onNullStateEnter(); // quits the game
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
