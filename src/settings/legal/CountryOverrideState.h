#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Lets the player choose the country whose terms hold. It is entered with the code of the present one, if any.
class CountryOverrideState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
