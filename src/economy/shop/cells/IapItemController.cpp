#include "economy/shop/cells/IapItemController.h"

#include "economy/rewards/RewardView.h"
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

namespace Brenvik::Velmora {

/// What the card shows: the first thing that can be counted, or else an outfit.
static const RewardPack& MainRewardOf(const IapShopItem& item) {
    for (const RewardPack& reward : item.rewards)
        if (reward.type != RewardPack::RewardType::Unlock && reward.amount > 0) return reward;
    return item.rewards[0];
}

static RewardType TypeOf(const RewardPack& reward) {
    if (reward.type != RewardPack::RewardType::Unlock) return RewardsManager::CurrencyIdToType(reward.id);
    return reward.id.find('-') == std::string::npos ? RewardType::Skin : RewardType::SkinPart;
}

void IapItemController::Init(VqGameStateManager& stateManager, const std::shared_ptr<IapShopItemHandler>& handler) {
    const IapShopItem& item = *handler->iapShopItem;
    itemButton->RegisterClick(stateManager, GameAction::Buy,
                              std::make_shared<TokenPackChoice>(TokenPackChoice{handler}));
    const RewardPack& main = MainRewardOf(item);
    const RewardType type = TypeOf(main);
    if (main.type == RewardPack::RewardType::Unlock)
        amountText->SetText(RewardView::NameOfReward(type));
    else
        amountText->SetText(
            StringFormatHelper::FormatCurrencyAmountLong(item.GetRewardAmount(main.type, main.id, main.amount)));
    if (type == RewardType::Tokens)
        iapItemImageSetter->SetImage(item.iapId);
    else
        iapItemImageSetter->image->SetSprite(stateManager.uiManager->GetSpriteForRewardType(type));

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
