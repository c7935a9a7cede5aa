#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/tables/SkinRewardItem.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/offers/VqSpecialOffers.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/ShopDMSkinPaetCellData.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopState.h"
#include "economy/shop/ShopUIController.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/cells/IapItemController.h"
#include "economy/shop/cells/IapSpecialOfferPanelCellView.h"
#include "economy/shop/gadgets/GadgetShopItem.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/registry/Class.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class DMSkinPartDailyState;

using namespace Engine;

void ShopState::Buy(const Value& goods) {
    if (const auto offer = goods.Record<IapSpecialOfferPanelCellData>()) {
        BuySpecialOffer(offer->specialOfferHandler);
    } else if (const auto pack = goods.Record<TokenPackChoice>()) {
        gameStateManager->shopItemConfig->VqManager().Buy(*pack->handler, Tag());
    } else if (const auto gadget = goods.Record<GadgetShopItem>()) {
        BuyGadget(*gadget);
    } else if (const auto skin = goods.Record<ShopDMSkinPaetCellData>()) {
        DMBuySkinPart(*skin);
    }
}

/// Whether the player has so many. If not, the list scrolls to where they are sold.
bool ShopState::EnsureTokens(int price) {
    if (gameStateManager->purchaseHelper->HasEnoughTokensToSpend(price)) return true;
    now->shopUIController->FocusOnTokens();
    return false;
}

void ShopState::BuySpecialOffer(const std::shared_ptr<ScreenIapSpecialOfferHandler>& handler) {
    using enum VqSpecialOfferManager::TokenSale;
    if (!TokenPriceOf(*handler)) return BuyOfferInStore(*this, *handler);
    const auto sale =
        gameStateManager->specialOfferConfig->VqManager().PurchaseSpecialOfferWithVirtualCurrency(handler, Tag());
    if (sale == TooFewTokens) now->shopUIController->FocusOnTokens();
    if (sale == NoLongerOffered) ShowGoods();
}

void ShopState::BuyGadget(const GadgetShopItem& item) {
    VqGameStateManager& game = *gameStateManager;
    const bool isForCoins = item.currencyType == CurrencyType::Coins;
    if (!isForCoins && !EnsureTokens(item.price)) return;
    const Price price{"coins", item.price, "gadgets", NotEnoughCurrencyStateScenario::CoinsForGadgetPurchase};
    if (isForCoins && HandleNotEnoughCurrency(game, price)) return;

    const UserPrefs::OneSave oneSave;
    const std::string currencyId = CurrencyIdOf(item.currencyType);
    game.currencyManager->Take({.currency = currencyId, .amount = item.price, .reason = "gadget", .item = currencyId});
    game.purchaseHelper->GiveGadgets(item.gadgetType, item.amount, currencyId, Tag());
    game.currencyManager->WriteChanges(true);
    UserPrefs::Save();

    if (isForCoins) game.gameAudioEventManager->PlaySpendCoins();
    game.gameAudioEventManager->PlaySpendTokens();
    game.gadgetsManager->OnGadgetObtained(item.gadgetType);
    game.rewardingHelper->GiveReward(*game.rewardingHelper->CreateAllRewardData(item.rewards, false), "gadgets");
    game.shopItemConfig->VqManager().RefreshGadgets();
}

void ShopState::TryToBuyRaccoonBox() {
    VqGameStateManager& game = *gameStateManager;
    const std::string boxId = VqCurrencyManager::RaccoonBoxCurrencyId;
    const int price = game.boxesManager->RaccoonBoxPrice();
    if (!game.boxesManager->CanBuyRaccoonBox()) return;
    if (HandleNotEnoughCurrency(game, {"coins", price, boxId, NotEnoughCurrencyStateScenario::CoinsForRaccoonBox}))
        return;

    const UserPrefs::OneSave oneSave;
    game.currencyManager->Take({.currency = "coins", .amount = price, .writes = false});
    game.bqTracker->AddGCBoxOpen("coins", boxId, price);
    game.boxesManager->GiveRaccoonBoxes(1, "buy");
    UserPrefs::Save();

    game.gameAudioEventManager->PlaySpendCoins();
    game.rewardsManager->QueueReward(RewardItem(RewardType::RaccoonBox, 1, 0), "");
}

void ShopState::TryToOpenPremiumBox() {
    VqGameStateManager& game = *gameStateManager;
    const std::string boxId = VqCurrencyManager::PremiumBoxCurrencyId;
    const int price = game.boxesManager->PremiumBoxPrice();
    if (!EnsureTokens(price)) return;

    const UserPrefs::OneSave oneSave;
    game.currencyManager->Take({.currency = "tokens", .amount = price, .writes = false});
    game.bqTracker->AddGCBoxOpen("tokens", boxId, price);
    game.purchaseHelper->GiveBoxes(boxId, 1, "buy", Tag(), "", true);
    UserPrefs::Save();

    game.gameAudioEventManager->PlaySpendTokens();
    OpenBox(BoxType::Premium, "buy");
}

void ShopState::DMBuySkinPart(const ShopDMSkinPaetCellData& row) {
    VqGameStateManager& game = *gameStateManager;
    if (!game.dmSkinPartManager->isOpenSkinPart || !row.curSkinPartData) return;
    if (game.dmSkinPartManager->IsComplete(*row.curSkinPartData)) return;
    const std::string skinId = row.curSkinPartData->id;
    const SkinPartType part = row.curSkinPartType;
    const bool isPart = row.curSkinPartData->type == DMSkinType::Part;
    const std::string itemId = row.ItemId();
    const auto report = [&](const char* eventId) {
        const std::string way = game.dmSkinPartManager->GetSkinPartIntoShopType();
        game.bqTracker->CreateBuilder("skin-shop", eventId, true)->SetP2(itemId).SetP5(way).Add();
    };

    report("buy-click");
    const int price = row.Price();
    if (game.currencyManager->GetBalanceForCurrency(VqCurrencyManager::DMSkinPartCurrencyId) < price) {
        game.Open<DMSkinPartDailyState>();
        return;
    }

    const UserPrefs::OneSave oneSave;
    game.purchaseHelper->TakeSkinPart(price, "skin-part", itemId, true, true);
    if (isPart) {
        const auto reward = std::make_shared<SkinRewardItem>(RewardType::SkinPart, 1, 1, skinId, part);
        reward->ResolveSkinData(*game.characterManager);
        reward->earlierParts = game.characterManager->GetCharacterUnlockedSkinData(skinId);
        game.characterManager->UnlockSkinPart(skinId, part, "open-chest");
        const auto showing = std::make_shared<BoxesRewardStateData>();
        showing->rewards = {reward};
        showing->exitState = this;
        showing->source = "restore_skinpart";
        game.Open<BoxesRewardState>(showing);
    } else {
        Rewarding::RewardData skin;
        skin.skins = {skinId};
        game.rewardingHelper->GiveReward(skin, "restore_skinpart");
    }
    UserPrefs::Save();
    game.eventBus->FireEvent(PartnerEvent::SkinPartBought);
    report("complete");
}

}
