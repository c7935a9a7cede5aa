/*
 * Runs the reward pop-up, one reward at a time. OnEnter keeps the data and starts the first
 * reward, OnUpdate turns the end of its sequence into a Close action, and Close either puts
 * another reward on the same screen or leaves.
 */
#include "economy/rewards/RewardPopupState.h"

#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardPopupUIController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

RewardPopupUIController& RewardPopupState::Screen() const {
    return dynamic_cast<RewardPopupUIController&>(*uiController);
}

void RewardPopupState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, data);
    if (now->rewardPopupData) return; // back from a pop-up
    const auto given = data.Record<RewardPopupData>();
    if (!given || !given->reward) {
        // Leaves before it throws, so that wrong data doesn't keep an empty pop-up open. No data,
        // or data without a reward, just leaves.
        ChangeState(nullptr);
        if (!given && !data.IsNone()) throw InvalidCastError("The reward pop-up takes a RewardPopupData");
        return;
    }
    now->rewardPopupData = given;
    ShowReward(given->reward);
}

void RewardPopupState::ShowReward(std::shared_ptr<RewardItem> reward) {
    gameStateManager->sceneControllerManager->DissolvePicture(); // the last one may stand there
    // Stored in the shared data so that Close asks the reward now on screen for its secondary one,
    // not the first again.
    now->rewardPopupData->reward = std::move(reward);
    Screen().BeginReward(now->rewardPopupData->reward->type, now->rewardPopupData->reward->amount);
}

void RewardPopupState::OnUpdate() {
    BaseGameState::OnUpdate();
    if (Screen().IsOver()) gameStateManager->FireAction(GameAction::Close);
}

void RewardPopupState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return Close();
    case GameAction::Skip:
        // A skip only hurries a currency sequence; the pop-up then closes through OnUpdate.
        return Screen().HasCurrencySequence() ? Screen().SpeedUpSequence() : Close();
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void RewardPopupState::Close() {
    VqGameStateManager& game = *gameStateManager;
    const std::shared_ptr<RewardPopupData> shown = now->rewardPopupData;
    if (const auto secondary = shown->reward->TakeSecondaryReward()) return ShowReward(secondary);
    // The queue is asked on behalf of nextState, which is dereferenced here, so data with
    // isOfQueue must have one.
    if (shown->isOfQueue)
        if (const auto next = TakeNextForPopUp(*shown->nextState)) return ShowReward(next);
    if (shown->nextState)
        game.CloseAndChangeState(shown->nextState, shown->data);
    else
        ChangeState(nullptr);
}

}
