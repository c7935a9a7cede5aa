#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: an advert between two screens.
class InterstitialState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool TryOpen([[maybe_unused]] const std::string& currentState, [[maybe_unused]] const std::string& previousState) {
        return false;
    }

    void SetNextState(BaseGameState* /*nextState*/, Engine::Value /*nextStateData*/) {}
};

}
