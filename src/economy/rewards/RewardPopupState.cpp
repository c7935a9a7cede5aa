#include "economy/rewards/RewardPopupState.h"

#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardPopupUIController.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class BuilderState;

using namespace Engine;

RewardPopupUIController& RewardPopupState::Screen() const {
    return dynamic_cast<RewardPopupUIController&>(*uiController);
}

void RewardPopupState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, data);
    if (now->rewardPopupData) return; // back from a pop-up
    const auto given = data.Record<RewardPopupData>();
    if (!given || !given->reward) {
        ChangeState(nullptr);
        if (!given && !data.IsNone()) throw InvalidCastError("The reward pop-up takes a RewardPopupData");
        return;
    }
    now->rewardPopupData = given;
    Screen().BeginReward(given->reward->type, given->reward->amount);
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
        if (!Screen().TrySpeedUpSequence()) Close();
        return;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void RewardPopupState::Close() {
    VqGameStateManager& game = *gameStateManager;
    const std::shared_ptr<RewardPopupData> shown = now->rewardPopupData;
    if (const auto secondary = shown->reward->TakeSecondaryReward()) {
        Screen().BeginReward(secondary->type, secondary->amount);
        return;
    }
    const auto missing = shown->data.Record<NotEnoughCurrencyStateData>();
    if (shown->nextState) {
        game.CloseAndChangeState(shown->nextState, shown->data);
    } else if (missing && missing->scenario == NotEnoughCurrencyStateScenario::CoinsForBuilderAttractionUpgrade) {
        if (missing->conversionAction) missing->conversionAction();
        game.Open<BuilderState>();
    } else {
        ChangeState(nullptr);
    }
}

}
