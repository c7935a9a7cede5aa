/*
 * Runs the first-purchase offer on its own screen, then shows what was bought.
 */
#include "economy/partner/offers/DMSaveMeFirstSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/rewards/RewardDisplay.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSaveMeFirstSpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnEnter(previousState, std::move(entryData));
    Screen<DMSaveMeFirstSpecialOfferUIController>().Init();
}

void DMSaveMeFirstSpecialOfferState::OnShopItemBought() {
    // The offer closes once ShowNextReward finds nothing left to show.
    if (!ShowNextReward(*this)) ChangeState(nullptr);
}

}
