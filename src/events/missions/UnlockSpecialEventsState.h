#pragma once

#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Tells how many runs are missing before missions come. That number is its data.
class UnlockSpecialEventsState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
};

}
