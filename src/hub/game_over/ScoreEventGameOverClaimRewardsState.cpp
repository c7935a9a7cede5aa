/*
 * Offers the rewards of the score event after a run. Entering updates the event and hands its last
 * unlocked milestone to the UI controller; an action then leaves the state or opens
 * ScoreEventState, and coming back from there ends this one at once.
 */
#include "hub/game_over/ScoreEventGameOverClaimRewardsState.h"

#include "events/LiveOpsManager.h"
#include "hub/game_over/ScoreEventGameOverClaimRewardsUIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class ScoreEventState;

void ScoreEventGameOverClaimRewardsState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    if (Is<ScoreEventState>(previousState)) { // the player has claimed there
        ChangeState(nullptr);
        return;
    }
    ScoreEventManager& scoreEvent = gameStateManager->liveOpsManager->GetScoreEventManager();
    // Comes before the milestone is read, so the views get the rewards as this call leaves them.
    scoreEvent.UpdateMilestoneRewardsWithFallbackItems();
    scoreEvent.MarkNewRewardsInGameOverAsSeen();
    // Without such a milestone Init is skipped, and the views stay as they were.
    if (const ScoreEventMilestoneData* milestone = scoreEvent.GetLastMilestoneUnlockedRewards())
        dynamic_cast<ScoreEventGameOverClaimRewardsUIController&>(*uiController).Init(*milestone);
}

void ScoreEventGameOverClaimRewardsState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        ChangeState(nullptr);
        break;
    case GameAction::Claim:
        gameStateManager->Open<ScoreEventState>();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
