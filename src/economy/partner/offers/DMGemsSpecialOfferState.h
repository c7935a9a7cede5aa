#pragma once

#include "economy/partner/offers/DMOfferState.h"

namespace Brenvik::Velmora {

/// The day's pack of gems, when they are short in the builder.
class DMGemsSpecialOfferState : public DMOfferState {
public:
    using DMOfferState::DMOfferState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;

private:
    const char* ScreenId() const override { return "Builder"; }
    void OnShopItemBought() override { ChangeState(nullptr); }
};

}
