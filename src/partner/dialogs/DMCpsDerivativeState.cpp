#include "partner/dialogs/DMCpsDerivativeState.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardPopupState.h"
#include "partner/DMCpsDerivativeGrid.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class NoConnectionState;

using namespace Engine;

bool DMCpsDerivativeState::GetCpsDerivativeTag() { return UserPrefs::GetBool(CpsDerivativeTag); }
void DMCpsDerivativeState::SetCpsDerivativeTag(bool value) { UserPrefs::SetBool(CpsDerivativeTag, value); }

bool DMCpsDerivativeState::CAnShowCpsDerivative(int64_t session) const {
    return !GetCpsDerivativeTag() && DMCpsDerivativeGrid::Instance().IsShowCpsDerivative(session);
}

void DMCpsDerivativeState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    bCanReceiveReward = false;
}

void DMCpsDerivativeState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        ChangeState(nullptr);
        break;
    case GameAction::Buy:
        TakeOffer();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void DMCpsDerivativeState::TakeOffer() {
    VqGameStateManager& game = *gameStateManager;
    if (!AppPlugin::IsNetworkAvailable()) {
        game.Open<NoConnectionState>();
        return;
    }
    if (!GetCpsDerivativeTag()) {
        const UserPrefs::OneSave together;
        bCanReceiveReward = true;
        SetCpsDerivativeTag(true);
        game.currencyManager->Give({.currency = VqCurrencyManager::GemCurrencyId, .amount = Gems});
        UserPrefs::Save();
        game.bqTracker->CreateBuilder("dromel-click", "get-reward-CPS")->SetP2("03").Add();
    }
    AppPlugin::ResolveAndOpenUrl(DMCpsDerivativeGrid::Instance().derivativeUrl);
}

void DMCpsDerivativeState::OnAppResume() {
    BaseGameState::OnAppResume();
    if (!bCanReceiveReward) return;
    const auto popup = std::make_shared<RewardPopupData>();
    popup->reward = std::make_shared<RewardItem>(RewardType::Gems, Gems, 10);
    popup->nextState = gameStateManager->GetParentState();
    bCanReceiveReward = !gameStateManager->Open<RewardPopupState>(popup);
}

}
