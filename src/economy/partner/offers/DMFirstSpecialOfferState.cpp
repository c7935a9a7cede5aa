#include "economy/partner/offers/DMFirstSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/rewards/RewardDisplay.h"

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
