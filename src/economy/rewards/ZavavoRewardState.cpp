/*
 * Runs the daily reward's screen, from the offer to the last claimed reward. A claim puts the
 * rewards into the shared queue, and each update calls ShowNextReward to get them shown. The state
 * is entered again after a pop-up, so OnEnter decides whether to offer, to wait for the next
 * reward or to leave.
 */
#include "economy/rewards/ZavavoRewardState.h"

#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/rewards/ZavavoRewardUIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void ZavavoRewardState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    const bool isRewardWaiting = game.rewardsManager->PeekNextReward() != nullptr;
    const bool isTaken = game.zavavoManager->TimeTillReward().ticks > 0;
    // A player who opens the screen while the wait runs comes from another state, and so stays to
    // see the time left.
    if (isTaken && !isRewardWaiting && previousState && previousState->GameState() == GameStates::RewardPopup) {
        ChangeState(nullptr);
        return;
    }
    auto& screen = dynamic_cast<ZavavoRewardUIController&>(*uiController);
    game.zavavoManager->SetShownInRun();
    screen.Init(game.zavavoManager->TimeTillReward(), false);
    // Must follow Init, which switches the panel on.
    if (isRewardWaiting) screen.EnableRewardsPanel(false);
}

void ZavavoRewardState::OnUpdate() {
    BaseGameState::OnUpdate();
    ShowNextReward(*this);
}

void ZavavoRewardState::OnAction(GameAction gameAction, Engine::Value) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close) ChangeState(nullptr);
    if (gameAction == GameAction::Claim) Claim();
}

void ZavavoRewardState::Claim() {
    dynamic_cast<ZavavoRewardUIController&>(*uiController).EnableUI(false, false);
    gameStateManager->zavavoManager->GiveRewards();
}

}
