/*
 * Plays a timeline once and turns its end into a Close action. The stop callback only sets a flag,
 * and OnUpdate fires the action from it. Init and OnExit must come in pairs, since they add and
 * remove the callback.
 */
#include "events/score/pass/BattlePassUnlockController.h"

#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/animation/Timeline.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BattlePassUnlockController::Init() {
    director->Evaluate();
    TimelinePlayerExtensions::PlayWithSpeed(*director, 1);
    director->onStopped.Add(this, &BattlePassUnlockController::OnAnimationEnd);
}

void BattlePassUnlockController::OnExit() {
    // Cleared so that a later visit doesn't close in its first update.
    wantsToClose = false;
    director->onStopped.Remove(this, &BattlePassUnlockController::OnAnimationEnd);
}

void BattlePassUnlockController::OnAnimationEnd(TimelinePlayer& player) {
    // The stop of another player doesn't end the screen.
    if (&player == director.Get()) wantsToClose = true;
}

/// There is no other way out, so an action that is refused is fired again.
void BattlePassUnlockController::OnUpdate() {
    SceneController::OnUpdate();
    // Fires in each update until OnExit clears the flag.
    if (wantsToClose) gameStateManager->FireAction(GameAction::Close);
}

void BattlePassUnlockController::Register() {
    Class<BattlePassUnlockController, SceneController>("BattlePassUnlockController")
        .Field("Director", &BattlePassUnlockController::director);
    Class<BattlePassUnlockUIController, UIController>("BattlePassUnlockUIController");
}

}
