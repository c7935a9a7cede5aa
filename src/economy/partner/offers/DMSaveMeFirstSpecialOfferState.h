#pragma once

#include "economy/partner/offers/DMOfferState.h"

namespace Brenvik::Velmora {

/// The offer for a first purchase, when tokens are short after a crash. What was bought takes its place.
class DMSaveMeFirstSpecialOfferState : public DMOfferState {
public:
    using DMOfferState::DMOfferState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;

private:
    const char* ScreenId() const override { return "SaveMe"; }
    void OnShopItemBought() override;
};

}
