#pragma once

#include "news/NewsProxyState.h"

namespace Brenvik::Velmora {

/// The game's state while the phone shows news that opened by themselves.
class AutoNewsProxyState : public NewsProxyState {
public:
    using NewsProxyState::NewsProxyState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;

    int autoNewsShowInSession = -1; // the last session in which they did
};

}
