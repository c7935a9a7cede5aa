#include "economy/partner/offers/DMSaveMeFirstSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSaveMeFirstSpecialOfferState::OnLoad(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnLoad(previousState, entryData);
    closing->lack = std::move(entryData);
}

void DMSaveMeFirstSpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnEnter(previousState, std::move(entryData));
    Screen<DMSaveMeFirstSpecialOfferUIController>().Init();
}

void DMSaveMeFirstSpecialOfferState::OnUpdate() {
    DMOfferState::OnUpdate();
    if (ShowNextReward(*this) || gameStateManager->CurrentState() != this) return;
    if (closing->noRewardCloseUI && !gameStateManager->dmSpecialOfferManager->CanShowFirstSpeOfferButton())
        ChangeState(nullptr, closing->lack);
}

}
