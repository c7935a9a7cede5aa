#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

/// Shows the missions that have begun since the player last looked.
class NewSpecialEventsState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void CloseNewSpecialEventsStateCallback();

    struct Progress {
        bool animationPlaying = false;
    };
    Visit<Progress> now{*this};
};

}
