#include "economy/offers/SpecialOfferState.h"

#include "core/platform/AppPlugin.h"
#include "economy/offers/SpecialOfferUIController.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/offers/VqSpecialOffers.h"
#include "economy/shop/ShopState.h"
#include "effects/audio/GameAudioEventManager.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;

using namespace Engine;

void SpecialOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    ClosableState::OnEnter(previousState, entryData);
    if (const auto dialogData = entryData.Record<SpecialOfferStateData>(); dialogData && dialogData->offer) {
        EndShowing();
        now->handler = dialogData->offer;
        dynamic_cast<SpecialOfferUIController&>(*uiController).SetData(now->handler);
        BeginShowing();
    } else if (!now->handler || !now->handler->IsActive()) { // a purchase in the shop above may have ended it
        ChangeState(nullptr);
    }
}

void SpecialOfferState::OnExit(BaseGameState* nextState, Value exitData) {
    if (Is<NoConnectionState>(nextState)) return;
    ClosableState::OnExit(nextState, std::move(exitData));
    EndShowing();
}

void SpecialOfferState::OnUnload() {
    EndShowing();
    ClosableState::OnUnload();
}

void SpecialOfferState::BeginShowing() {
    now->isShowing = true;
    now->hush.Begin(*gameStateManager->gameAudioEventManager);
    gameStateManager->specialOfferConfig->Manager().OnOfferShow(*now->handler, Tag());
    gameStateManager->eventBus->AddListener(GameEvent::PurchaseRewarded, this, &SpecialOfferState::OnPurchaseRewarded);
}

void SpecialOfferState::EndShowing() {
    if (!std::exchange(now->isShowing, false)) return;
    now->hush.End(*gameStateManager->gameAudioEventManager);
    gameStateManager->eventBus->RemoveListener(GameEvent::PurchaseRewarded, this,
                                               &SpecialOfferState::OnPurchaseRewarded);
    gameStateManager->specialOfferConfig->Manager().OnOfferHide(*now->handler);
}

void SpecialOfferState::OnAction(GameAction gameAction, Value actionData) {
    if (gameAction == GameAction::Confirm)
        ProcessOffer();
    else
        ClosableState::OnAction(gameAction, std::move(actionData));
}

void SpecialOfferState::ProcessOffer() {
    if (TokenPriceOf(*now->handler))
        BuyWithTokens();
    else if (const auto iapHandler = std::dynamic_pointer_cast<IapSpecialOfferHandler>(now->handler))
        BuyOfferInStore(*this, *iapHandler);
}

void SpecialOfferState::BuyWithTokens() {
    VqSpecialOfferManager& offers = gameStateManager->specialOfferConfig->VqManager();
    if (offers.PurchaseSpecialOfferWithVirtualCurrency(now->handler, Tag()) ==
        VqSpecialOfferManager::TokenSale::TooFewTokens)
        gameStateManager->Open<ShopState>(std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true}));
    else
        ChangeState(nullptr);
}

/// Beneath the notice of a missing network it stays, and finds its offer ended when that is closed.
void SpecialOfferState::OnPurchaseRewarded(Value) {
    if (gameStateManager->CurrentState() == this) ChangeState(nullptr);
}

void BuyOfferInStore(BaseGameState& state, IapSpecialOfferHandler& handler) {
    VqGameStateManager& game = *state.gameStateManager;
    if (handler.Revalidate()) return;
    if (!AppPlugin::IsNetworkAvailable()) {
        game.Open<NoConnectionState>();
        return;
    }
    game.specialOfferConfig->Manager().OnOfferProcessStart(handler, state.Tag());
    handler.Buy();
}

}
