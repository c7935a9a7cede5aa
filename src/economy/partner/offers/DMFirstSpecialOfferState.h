#pragma once

#include "economy/partner/offers/DMOfferState.h"

namespace Brenvik::Velmora {

/// The offer for a first purchase, at home, which also shows what was bought.
class DMFirstSpecialOfferState : public DMOfferState {
public:
    using DMOfferState::DMOfferState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;

private:
    const char* ScreenId() const override { return "Home"; }
    void OnShopItemBought() override { ChangeState(nullptr); }
};

}
