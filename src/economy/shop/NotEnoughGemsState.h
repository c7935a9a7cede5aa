#pragma once

#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Gems aren't sold: it points the player to the boxes.
class NotEnoughGemsState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnAction(GameAction gameAction, Engine::Value data) override;
};

}
