#include "run/states/RescueInfoState.h"

#include "characters/CharacterType.h"
#include "run/screens/RescueInfoUIController.h"

namespace Brenvik::Velmora {

void RescueInfoState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, data);
    if (data.Is<CharacterType>())
        dynamic_cast<RescueInfoUIController&>(*uiController).SetCharacter(data.Get<CharacterType>());
}

void RescueInfoState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
        ChangeState(nullptr);
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
