#include "economy/partner/offers/DMGemsSpecialOfferState.h"

#include "economy/partner/offers/DMOfferScreens.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMGemsSpecialOfferState::OnLoad(BaseGameState* previousState, Value entryData) {
    DMOfferState::OnLoad(previousState, std::move(entryData));
    Screen<DMGemsSpecialOfferUIController>().Init();
}

}
