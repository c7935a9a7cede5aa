#include "economy/partner/offers/DMGemsSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"
#include "economy/rewards/RewardDisplay.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMGemsSpecialOfferState::OnLoad(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnLoad(previousState, std::move(entryData));
    Screen<DMGemsSpecialOfferUIController>().Init();
}

/// The builder then goes on with what the gems were for.
void DMGemsSpecialOfferState::OnShopItemBought() {
    if (!ShowNextReward(*this)) ChangeState(nullptr);
}

}
