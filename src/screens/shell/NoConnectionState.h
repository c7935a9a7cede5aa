#pragma once

#include "screens/shell/NoConnectionData.h"
#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Tells that there is no network. Entered with a NoConnectionData.
class NoConnectionState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
