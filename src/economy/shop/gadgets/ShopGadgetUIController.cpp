/*
 * Fills the card of one gadget item. Init ties the two together: the card shares ownership of the
 * item, and the item refers back to the card, which is how GadgetShopManager reaches Refresh. Init
 * sets what is fixed for the item, while Refresh sets only the stock and can be called again after
 * each change.
 */
#include "economy/shop/gadgets/ShopGadgetUIController.h"

#include "core/localisation/L10n.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/rewards/RewardItem.h"
#include "economy/shop/gadgets/GadgetShopItem.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/StringFormatHelper.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void ShopGadgetUIController::Init(VqGameStateManager& stateManager, std::shared_ptr<GadgetShopItem> gadgetItem) {
    gameStateManager = &stateManager;
    // The parameter is empty after this move, so the rest must use the member.
    item = std::move(gadgetItem);
    // An item knows one card only. If several are given the same item, the last one gets the
    // manager's refreshes.
    item->shopGadgetController = this;
    itemButton->RegisterClick(stateManager, GameAction::Buy, item);

    const UIManager& uiManager = *stateManager.uiManager;
    card->SetIcon(uiManager.GetSpriteForRewardType(RewardItem::GadgetTypeToRewardType(item->gadgetType)));
    card->SetText(L10n::GetText("gadgets." + GadgetsManager::GetGadgetCurrencyId(item->gadgetType)));
    packSize->GetObject().SetActive(item->amount > 1);
    packSize->SetText("×" + StringFormatHelper::FormatCurrencyAmountLong(item->amount));
    // The item holds its currency as a CurrencyType, but the price and the icon are looked up by
    // the currency's id.
    priceText->SetPrice(*stateManager.currencyManager, CurrencyIdOf(item->currencyType), item->price);
    priceText->SetIcon(uiManager.GetSpriteForRewardType(RewardItem::GetRewardType(CurrencyIdOf(item->currencyType))));
    // Must come after the state manager and the item are set, since Refresh reads both.
    Refresh();
}

void ShopGadgetUIController::Refresh() {
    const int stock = gameStateManager->gadgetsManager->GetGadgetBalance(item->gadgetType);
    amountText->SetText(L10n::GetText("gadgets.you_have", stock));
}

void ShopGadgetUIController::Register() {
    using This = ShopGadgetUIController;
    Engine::Class<This, Engine::Component>("ShopGadgetUIController")
        .Field("Card", &This::card)
        .Field("AmountText", &This::amountText)
        .Field("PackSize", &This::packSize)
        .Field("PriceText", &This::priceText)
        .Field("ItemButton", &This::itemButton);
}

}
