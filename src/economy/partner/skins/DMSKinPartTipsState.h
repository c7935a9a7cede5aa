#pragma once

#include "screens/states/ClosableState.h"

namespace Brenvik::Velmora {

/// Points the player to the skins in the shop after a run, once a day and once a session at most.
class DMSKinPartTipsState : public ClosableState {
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
