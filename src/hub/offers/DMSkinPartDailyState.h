#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Tells a player with too few skin chips where more can be earned today.
class DMSkinPartDailyState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    /// False if a pop-up has opened over home.
    bool GoHome();
};

}
