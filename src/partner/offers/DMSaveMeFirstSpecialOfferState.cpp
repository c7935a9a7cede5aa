/*
 * Prepares the offer's screen on entry, shows rewards as it updates, and closes itself when the
 * offer is gone.
 */
#include "partner/offers/DMSaveMeFirstSpecialOfferState.h"

#include "economy/rewards/RewardDisplay.h"
#include "partner/offers/DMOfferScreens.h"
#include "partner/offers/DMSpecialOfferManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSaveMeFirstSpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnEnter(previousState, std::move(entryData));
    Screen<DMSaveMeFirstSpecialOfferUIController>().Init();
}

void DMSaveMeFirstSpecialOfferState::OnUpdate() {
    DMOfferState::OnUpdate();
    // A reward just shown, or a base update that changed the state, ends the update here, so
    // ChangeState runs only from the current dialog.
    if (ShowNextReward(*this) || gameStateManager->CurrentState() != this) return;
    if (closing->noRewardCloseUI && !gameStateManager->dmSpecialOfferManager->CanShowFirstSpeOfferButton())
        ChangeState(nullptr);
}

}
