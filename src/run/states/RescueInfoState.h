#pragma once

#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Tells how a friend is freed. Its data is that hero's `CharacterType`.
class RescueInfoState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
};

}
