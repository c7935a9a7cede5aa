#pragma once

#include "effects/audio/Hush.h"
#include "run/states/GiveUpData.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class GiveUpUIController;

/// The pause of a run: the player runs on or gives up. Music and looping sounds rest while it is open.
class GiveUpState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUnload() override;

private:
    struct Progress {
        Engine::Ref<GiveUpUIController> screen;
        GiveUpData data;
    };
    Visit<Progress> now{*this};
    Hush hush; // ends with each leaving
};

}
