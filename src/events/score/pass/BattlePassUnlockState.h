#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class BattlePassUnlockController;
struct MilestoneReward;

struct BattlePassUnlockData {
    std::shared_ptr<MilestoneReward> activeReward; // claimed afterwards; may be none
};

/// Celebrates the pass, then returns to the score event by itself. The back key does nothing meanwhile.
class BattlePassUnlockState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    struct Progress {
        Engine::Ref<BattlePassUnlockController> controller;
        std::shared_ptr<MilestoneReward> activeReward;
    };
    Visit<Progress> now{*this};
};

}
