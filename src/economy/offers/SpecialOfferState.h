#pragma once

#include "effects/audio/Hush.h"
#include "screens/states/ClosableState.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class IapSpecialOfferHandler;
class SpecialOfferHandler;

struct SpecialOfferStateData {
    std::shared_ptr<SpecialOfferHandler> offer;
};

/// The pop-up of a general offer. The game is silent while it shows.
class SpecialOfferState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUnload() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void BeginShowing();
    void EndShowing();
    void ProcessOffer();
    void BuyWithTokens();
    void OnPurchaseRewarded(Engine::Value);

    struct Progress {
        std::shared_ptr<SpecialOfferHandler> handler;
        bool isShowing = false;
        Hush hush;
    };
    Visit<Progress> now{*this};
};

/// Asks the store for an offer, or tells the player in front of `state` that there is no network. Does nothing if the
/// store no longer sells it.
void BuyOfferInStore(BaseGameState& state, IapSpecialOfferHandler& handler);

}
