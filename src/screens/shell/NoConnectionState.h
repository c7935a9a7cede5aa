#pragma once

#include "screens/shell/NoConnectionData.h"
#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Tells that there is no network. Entered with a NoConnectionData.
class NoConnectionState : public ClosableState {
public:
    using ClosableState::ClosableState;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
};

}
