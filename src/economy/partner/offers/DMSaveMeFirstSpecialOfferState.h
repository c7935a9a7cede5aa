#pragma once

#include "economy/partner/offers/DMOfferState.h"

namespace Brenvik::Velmora {

/// The offer for a first purchase, when tokens are short after a crash. What was bought takes its place. The state
/// below gets back what it was opened with, to go on with what the tokens were for.
class DMSaveMeFirstSpecialOfferState : public DMOfferState {
public:
    using DMOfferState::DMOfferState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;

private:
    const char* ScreenId() const override { return "SaveMe"; }
    void OnShopItemBought() override;

    struct Wish {
        Engine::Value lack;
    };
    Visit<Wish> wish{*this};
};

}
