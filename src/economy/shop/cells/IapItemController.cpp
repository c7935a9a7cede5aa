#include "economy/shop/cells/IapItemController.h"

#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/cells/IapItemImageSetter.h"
#include "engine/registry/Class.h"
#include "monetisation/purchases/IapPack.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/StringFormatHelper.h"

namespace Brenvik::Velmora {

void IapItemController::Init(VqGameStateManager& stateManager, const std::shared_ptr<IapShopItemHandler>& handler) {
    const IapShopItem& item = *handler->iapShopItem;
    itemButton->RegisterClick(stateManager, GameAction::Buy,
                              std::make_shared<TokenPackChoice>(TokenPackChoice{handler}));
    amountText->SetText(
        StringFormatHelper::FormatCurrencyAmountLong(item.GetCurrencyRewardAmount(item.rewards[0].id, 0)));
    iapItemImageSetter->SetImage(item.iapId);

    const auto storePack = handler->GetStoreIapPack(); // the store may have dropped it since the shop opened
    itemButton->GetObject().SetActive(storePack != nullptr);
    if (storePack) priceText->SetText(storePack->formattedPrice);
    stateManager.shopItemConfig->Manager().OnItemShow(*handler, stateManager.CurrentState()->Tag());
}

void IapItemController::Register() {
    using This = IapItemController;
    Engine::Class<This, Engine::Component>("IapItemController")
        .Field("AmountText", &This::amountText)
        .Field("PriceText", &This::priceText)
        .Field("IapItemImageSetter", &This::iapItemImageSetter)
        .Field("ItemButton", &This::itemButton);
}

}
