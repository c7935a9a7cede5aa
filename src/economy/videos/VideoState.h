#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Lies over the screen that asked for a rewarded video while the phone shows it.
class VideoState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void OnNativeCanceled();
};

}
