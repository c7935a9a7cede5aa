/*
 * Ties the status kept by `dmVqManager` to the dialog's buttons. Refresh reads the status and
 * hands it to the controller; entering, updating, the status event and a claim all end there.
 * Clicks come back as actions to OnAction, which opens the game centre, claims or closes. The
 * listener is added in OnEnter and removed in OnExit with the same arguments, so the two must stay
 * a pair.
 */
#include "partner/dialogs/DMVivoGameCenterState.h"

#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardPopupState.h"
#include "partner/dialogs/screens/DMVivoGameCenterUIController.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMVivoGameCenterState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    Refresh();
    gameStateManager->eventBus->AddListener(PartnerEvent::GameCenterStatusChanged, this,
                                            &DMVivoGameCenterState::OnVivoGameCenterCallBack);
}

/// Midnight may pass while it is open.
void DMVivoGameCenterState::OnUpdate() {
    BaseGameState::OnUpdate();
    Refresh();
}

void DMVivoGameCenterState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    gameStateManager->eventBus->RemoveListener(PartnerEvent::GameCenterStatusChanged, this,
                                               &DMVivoGameCenterState::OnVivoGameCenterCallBack);
}

void DMVivoGameCenterState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        ChangeState(nullptr);
        return;
    case GameAction::DMOpenVivoGameCenter:
        return DMVqAppPlugin::ShowGameCenter();
    case GameAction::Confirm:
        return Claim();
    default:
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void DMVivoGameCenterState::Refresh() {
    dynamic_cast<DMVivoGameCenterUIController&>(*uiController)
        .Refresh(gameStateManager->dmVqManager->GetButtonStatus());
}

void DMVivoGameCenterState::Claim() {
    VqGameStateManager& game = *gameStateManager;
    // The status is asked again here instead of relying on which button was visible, so a Confirm
    // in any other status pays nothing.
    if (game.dmVqManager->GetButtonStatus() != DMVqManager::VivoGameCenterStatus::CanGetReward) return;
    {
        // The block sets the lifetime of `together`: the new status and the coins fall within the
        // same OneSave, which ends before the screen is refreshed and the popup opens.
        const UserPrefs::OneSave together;
        game.dmVqManager->SetCanGetRewardStatus();
        game.currencyManager->Give(
            {.currency = VqCurrencyManager::GoldCoinCurrencyId, .amount = CoinNumberOfReward, .reason = "vivo"});
    }
    Refresh();
    const auto popup = std::make_shared<RewardPopupData>();
    popup->reward = std::make_shared<RewardItem>(RewardType::Coins, CoinNumberOfReward, 1);
    // The popup gets this dialog as the state to follow it.
    popup->nextState = this;
    game.Open<RewardPopupState>(popup);
}

}
