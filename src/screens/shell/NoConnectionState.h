#pragma once

#include "screens/shell/NoConnectionData.h"
#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Tells that there is no network. A `NoConnectionData` may say what for.
class NoConnectionState : public ClosableState {
public:
    using ClosableState::ClosableState;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
};

}
