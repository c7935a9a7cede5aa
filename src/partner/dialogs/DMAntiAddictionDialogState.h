#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: tells how long one may play.
class DMAntiAddictionDialogState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool TryOpen() { return false; }

    void SetNextState(BaseGameState* /*nextState*/, Engine::Value /*nextStateData*/) {}
};

}
