/*
 * Shows the star roulette's help with the configured number of stars, and closes on BackButton,
 * Close or Ok.
 */
#include "economy/partner/roulette/DMRouletteInfoState.h"

#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/partner/roulette/screens/DMRouletteInfoUIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void DMRouletteInfoState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    // The cast throws std::bad_cast if the state has another kind of screen. The star limit is
    // read on each entry, so it follows the configuration.
    dynamic_cast<DMRouletteInfoUIController&>(*uiController)
        .Init(gameStateManager->dmRouletteManager->MaxNumberOfStar());
}

void DMRouletteInfoState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close || gameAction == GameAction::Ok)
        ChangeState(nullptr);
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
