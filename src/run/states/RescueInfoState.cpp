#include "run/states/RescueInfoState.h"

#include "characters/CharacterType.h"
#include "run/screens/RescueInfoUIController.h"

namespace Brenvik::Velmora {

void RescueInfoState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    ClosableState::OnEnter(previousState, data);
    if (data.Is<CharacterType>())
        dynamic_cast<RescueInfoUIController&>(*uiController).SetCharacter(data.Get<CharacterType>());
}

}
