/*
 * Runs the gender question as one state of the game. OnEnter() reports the showing to the manager,
 * and an action then either skips, applies the chosen gender or goes to the base state. Each of
 * these ways ends in EnterFirstState().
 */
#include "settings/gates/GenderGateState.h"

#include "monetisation/gates/GenderGateManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

bool GenderGateState::CanOpen() const { return gameStateManager->genderGateManager->MustShow() && !wasOpened; }

void GenderGateState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    gameStateManager->genderGateManager->OnShow();
}

void GenderGateState::OnAction(GameAction gameAction, Engine::Value data) {
    GenderGateManager& gate = *gameStateManager->genderGateManager;
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
        gate.OnSkip();
    else if (gameAction == GameAction::GenderSelected)
        gate.ApplyUserGender(data.Get<UserGender>());
    else
        BaseGameState::OnAction(gameAction, std::move(data));
    // Set before EnterFirstState(), so that CanOpen() already answers false while the next state
    // is being chosen.
    wasOpened = true;
    gameStateManager->EnterFirstState();
}

}
