#pragma once

#include "economy/partner/offers/DMOfferState.h"

namespace Brenvik::Velmora {

/// The day's packs of coins and gems, at home. It stays open after a purchase.
class DMIapSpecialOfferState : public DMOfferState {
public:
    using DMOfferState::DMOfferState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUpdate() override;

private:
    const char* ScreenId() const override { return "Home"; }
    void ReloadScrollView();
};

}
