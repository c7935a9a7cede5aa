#include "economy/partner/offers/DMIapSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMIapSpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnEnter(previousState, std::move(entryData));
    ReloadScrollView();
    Screen<DMIapSpecialOfferUIController>().InitCurrencyPanel(true);
    gameStateManager->dmSpecialOfferManager->actionRefresh.Add(this, &DMIapSpecialOfferState::ReloadScrollView);
}

void DMIapSpecialOfferState::OnExit(BaseGameState* nextState, Value exitData) {
    DMOfferState::OnExit(nextState, std::move(exitData));
    gameStateManager->dmSpecialOfferManager->actionRefresh.Remove(this, &DMIapSpecialOfferState::ReloadScrollView);
    if (uiController) Screen<DMIapSpecialOfferUIController>().InitCurrencyPanel(false);
}

void DMIapSpecialOfferState::OnUpdate() {
    DMOfferState::OnUpdate();
    ShowNextReward(*this);
}

void DMIapSpecialOfferState::ReloadScrollView() { Screen<DMIapSpecialOfferUIController>().ReloadScrollView(); }

}
