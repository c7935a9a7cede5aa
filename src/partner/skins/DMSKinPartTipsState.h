#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Points the player to the skins in the shop after a run, once a day and once a session at most.
class DMSKinPartTipsState : public BaseGameState {
public:
    static constexpr const char* PopTimeKey = "DMSKinPartTipsState_TimeKey";

    DMSKinPartTipsState(VqGameStateManager& gameStateManager, GameStates gameState);

    /// Returns whether it has opened. A run's request for it is used up either way.
    bool TryOpen();
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    bool isCanPopToday;
};

}
