/*
 * Prepares the offer's screen once, after the base has entered, and then asks for the next reward
 * to show at each update.
 */
#include "partner/offers/DMFirstSpecialOfferState.h"

#include "economy/rewards/RewardDisplay.h"
#include "partner/offers/DMOfferScreens.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMFirstSpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnEnter(previousState, std::move(entryData));
    Screen<DMFirstSpecialOfferUIController>().Init();
}

void DMFirstSpecialOfferState::OnUpdate() {
    DMOfferState::OnUpdate();
    ShowNextReward(*this);
}

}
