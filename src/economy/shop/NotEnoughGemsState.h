#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Gems aren't sold: it points the player to the boxes.
class NotEnoughGemsState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
