#include "economy/shop/cells/IapItemController.h"

#include "economy/rewards/RewardsManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/cells/IapItemImageSetter.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "monetisation/purchases/IapPack.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "ui_toolkit/StringFormatHelper.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

/// What the card counts: the tokens, or else the first currency of the pack.
static std::string MainCurrencyOf(const IapShopItem& item) {
    std::string found;
    for (const RewardPack& reward : item.rewards) {
        if (reward.type != RewardPack::RewardType::Currency) continue;
        if (reward.id == VqCurrencyManager::TokenCurrencyId) return reward.id;
        if (found.empty()) found = reward.id;
    }
    return found;
}

void IapItemController::Init(VqGameStateManager& stateManager, const std::shared_ptr<IapShopItemHandler>& handler) {
    const IapShopItem& item = *handler->iapShopItem;
    itemButton->RegisterClick(stateManager, GameAction::Buy,
                              std::make_shared<TokenPackChoice>(TokenPackChoice{handler}));
    const std::string currency = MainCurrencyOf(item);
    const int amount = item.GetCurrencyRewardAmount(currency, 0);
    amountText->SetText(amount > 0 ? StringFormatHelper::FormatCurrencyAmountLong(amount) : "");
    if (amount == 0 || currency == VqCurrencyManager::TokenCurrencyId)
        iapItemImageSetter->SetImage(item.iapId);
    else
        iapItemImageSetter->image->SetSprite(
            stateManager.uiManager->GetSpriteForRewardType(RewardsManager::CurrencyIdToType(currency)));

    const auto storePack = handler->GetStoreIapPack(); // the store may have dropped it since the shop opened
    itemButton->GetObject().SetActive(storePack != nullptr);
    if (storePack) priceText->SetText(storePack->formattedPrice);
    stateManager.shopItemConfig->Manager().OnItemShow(*handler, stateManager.CurrentState()->Tag());
}

void IapItemController::Hop() { hopSequence->Play(true, false); }

void IapItemController::Register() {
    using This = IapItemController;
    Engine::Class<This, Engine::Component>("IapItemController")
        .Field("AmountText", &This::amountText)
        .Field("PriceText", &This::priceText)
        .Field("IapItemImageSetter", &This::iapItemImageSetter)
        .Field("ItemButton", &This::itemButton)
        .Field("HopSequence", &This::hopSequence);
}

}
