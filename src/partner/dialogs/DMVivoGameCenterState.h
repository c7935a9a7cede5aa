#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Sends the player to the store's game centre, and pays coins once a day when the game was opened from there.
class DMVivoGameCenterState : public BaseGameState {
public:
    static constexpr int CoinNumberOfReward = 1000;

    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void OnVivoGameCenterCallBack(Engine::Value) { Refresh(); }
    void Refresh();
    void Claim();
};

}
