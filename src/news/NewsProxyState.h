#pragma once

#include "effects/audio/Hush.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class NewsInteraction;

/// The game's state while the phone shows the news that the player asked for. It is silent, and leads home.
class NewsProxyState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;

protected:
    void OnEnterInternal(NewsInteraction& interaction);

private:
    static constexpr int NewsDragTreshold = 15; // pixels

    struct Progress {
        Hush hush;
        int gamePixelDragThreshold = NewsDragTreshold; // to go back to
    };
    Visit<Progress> now{*this};
};

}
