#include "economy/partner/offers/DMSaveMeFirstSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/rewards/RewardDisplay.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSaveMeFirstSpecialOfferState::OnLoad(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnLoad(previousState, entryData);
    wish->lack = std::move(entryData);
}

void DMSaveMeFirstSpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnEnter(previousState, std::move(entryData));
    Screen<DMSaveMeFirstSpecialOfferUIController>().Init();
}

void DMSaveMeFirstSpecialOfferState::OnShopItemBought() {
    const Value lack = wish->lack;
    if (!ShowNextReward(*this, lack)) ChangeState(nullptr, lack);
}

}
