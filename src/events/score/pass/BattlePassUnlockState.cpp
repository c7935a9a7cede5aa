/*
 * Passes a milestone reward through the unlock animation to the score event. OnEnter keeps the
 * reward and starts the controller, whose Close action at the end opens ScoreEventState, which
 * claims the reward on entry.
 */
#include "events/score/pass/BattlePassUnlockState.h"

#include "events/score/ScoreEventMilestoneData.h"
#include "events/score/pass/BattlePassUnlockController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class ScoreEventState;

void BattlePassUnlockState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, data);
    if (const auto unlock = data.Record<BattlePassUnlockData>()) now->activeReward = unlock->activeReward;
    now->controller = &dynamic_cast<BattlePassUnlockController&>(*sceneController);
    now->controller->Init();
}

void BattlePassUnlockState::OnExit(BaseGameState* nextState, Engine::Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    if (now->controller) now->controller->OnExit();
}

void BattlePassUnlockState::OnAction(GameAction gameAction, Engine::Value) {
    // Other actions end here and don't reach the base class.
    if (gameAction != GameAction::Close) return;
    // The reward leaves the visit as it is handed on, so a repeated Close can't pass it twice.
    if (const auto reward = std::exchange(now->activeReward, nullptr))
        gameStateManager->Open<ScoreEventState>(reward);
    else
        gameStateManager->Open<ScoreEventState>();
}

}
