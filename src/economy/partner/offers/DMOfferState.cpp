#include "economy/partner/offers/DMOfferState.h"

#include "core/platform/AppPlugin.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/cells/IapItemController.h"
#include "monetisation/shop/ShopItemHandler.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;

using namespace Engine;

void DMOfferState::OnLoad(BaseGameState* previousState, Value entryData) {
    ClosableState::OnLoad(previousState, std::move(entryData));
    gameStateManager->eventBus->AddListener(GameEvent::ShopItemBought, this, &DMOfferState::NotePurchase);
}

void DMOfferState::OnUnload() {
    gameStateManager->eventBus->RemoveListener(GameEvent::ShopItemBought, this, &DMOfferState::NotePurchase);
    ClosableState::OnUnload();
}

void DMOfferState::OnEnter(BaseGameState* previousState, Value entryData) {
    ClosableState::OnEnter(previousState, std::move(entryData));
    gameStateManager->dmSpecialOfferManager->SetScreenID(ScreenId());
}

void DMOfferState::OnUpdate() {
    ClosableState::OnUpdate();
    if (std::exchange(now->isBought, false)) OnShopItemBought();
}

void DMOfferState::OnAction(GameAction gameAction, Value actionData) {
    if (gameAction == GameAction::Buy)
        Buy(actionData);
    else
        ClosableState::OnAction(gameAction, std::move(actionData));
}

void DMOfferState::Buy(const Value& goods) {
    VqGameStateManager& game = *gameStateManager;
    const auto choice = goods.Record<TokenPackChoice>();
    if (!AppPlugin::IsNetworkAvailable()) {
        game.Open<NoConnectionState>();
    } else if (!choice || !choice->handler || choice->handler->Revalidate()) {
        ChangeState(nullptr);
    } else {
        game.dmSpecialOfferManager->AddSpecialofferClicked(ScreenId(), choice->handler->iapShopItem->iapId);
        game.shopItemConfig->VqManager().Buy(*choice->handler, Tag());
    }
}

}
