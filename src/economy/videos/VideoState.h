#pragma once

#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Lies over the screen that asked for a rewarded video while the phone shows it.
class VideoState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;

private:
    void OnNativeCanceled();
};

}
