#include "economy/shop/NotEnoughCurrencyState.h"

#include <climits>
#include <cmath>

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/purchases/VqPurchasingManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/shop/NotEnoughCurrencyUIController.h"
#include "economy/shop/ShopState.h"
#include "economy/shop/VqShopItemConfig.h"
#include "monetisation/purchases/IapPack.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;
class NotEnoughGemsState;

using namespace Engine;

namespace {

/// 0 for a pack that is mainly something else.
int TokensInPack(const IapShopItemHandler& pack) {
    const ShopItem& item = *pack.shopItem;
    return item.rewards[0].id == "tokens" ? item.GetCurrencyRewardAmount("tokens", 0) : 0;
}

}

BaseGameState* HandleNotEnoughCurrency(VqGameStateManager& game, const Price& price) {
    const int missing = price.amount - game.currencyManager->Balance(price.currencyId);
    if (missing <= 0) return nullptr;
    if (price.currencyId == VqCurrencyManager::GemCurrencyId) {
        game.Open<NotEnoughGemsState>();
        return game.Find<NotEnoughGemsState>();
    }
    const bool isCoins = price.currencyId == VqCurrencyManager::GoldCoinCurrencyId;
    if (!isCoins && price.currencyId != VqCurrencyManager::TokenCurrencyId) // only a festival's outfit may cost others
        throw ArgumentError(
            Format("Unhandled NotEnoughCurrency for skin purchase with currency:{0}", price.currencyId));

    const bool asksForPacks = price.scenario >= NotEnoughCurrencyStateScenario::CoinsForBattlePass;
    const bool hasPacks = !game.shopItemConfig->VqManager().FindPurchaseScreenItems().empty();
    if (asksForPacks ? hasPacks : isCoins) {
        const NotEnoughCurrencyStateData lack{isCoins ? CurrencyType::Coins : CurrencyType::Tokens, missing,
                                              price.eventId, price.scenario};
        game.Open<NotEnoughCurrencyState>(std::make_shared<NotEnoughCurrencyStateData>(lack));
        return game.Find<NotEnoughCurrencyState>();
    }
    game.Open<ShopState>(
        std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true, .showBoxesPanel = !asksForPacks}));
    return game.Find<ShopState>();
}

NotEnoughCurrencyUIController& NotEnoughCurrencyState::Screen() const {
    return dynamic_cast<NotEnoughCurrencyUIController&>(*uiController);
}

void NotEnoughCurrencyState::OnLoad(BaseGameState* previousState, Value entryData) {
    ClosableState::OnLoad(previousState, std::move(entryData));
    gameStateManager->eventBus->AddListener(GameEvent::PurchaseRewarded, this, &NotEnoughCurrencyState::OnPurchaseMade);
}

void NotEnoughCurrencyState::OnUnload() {
    gameStateManager->eventBus->RemoveListener(GameEvent::PurchaseRewarded, this,
                                               &NotEnoughCurrencyState::OnPurchaseMade);
    ClosableState::OnUnload();
}

void NotEnoughCurrencyState::OnEnter(BaseGameState* previousState, Value entryData) {
    ClosableState::OnEnter(previousState, entryData);
    if (!entryData.IsNone()) {
        now->stateData = entryData.Record<NotEnoughCurrencyStateData>();
        if (!now->stateData) throw InvalidCastError("The data is no NotEnoughCurrencyStateData");
    }
    if (!now->stateData)
        ChangeState(nullptr);
    else if (now->stateData->currencyType == CurrencyType::Coins)
        OfferCoins();
    else
        OfferTokens();
}

void NotEnoughCurrencyState::OnUpdate() {
    ClosableState::OnUpdate();
    if (std::exchange(now->isBought, false)) ShowNextReward(*this, now->stateData);
}

void NotEnoughCurrencyState::OnAction(GameAction gameAction, Value actionData) {
    if (gameAction == GameAction::Shop)
        GiveWayToShop({.scrollToTokens = true, .showBoxesPanel = false});
    else if (gameAction != GameAction::Buy)
        ClosableState::OnAction(gameAction, std::move(actionData));
    else if (now->stateData->currencyType == CurrencyType::Coins)
        TryToPurchaseCoins();
    else
        TryToPurchaseTokens();
}

void NotEnoughCurrencyState::GiveWayToShop(const ShopStateData& wishes) {
    gameStateManager->CloseAndOpen<ShopState>(std::make_shared<ShopStateData>(wishes));
}

// Coins for tokens

void NotEnoughCurrencyState::OfferCoins() {
    const double tokens = std::ceil(now->stateData->diff / double(gameStateManager->purchasingManager->coinsPerToken));
    now->tokenPrice = static_cast<int>(std::clamp(tokens, 1.0, double(INT_MAX)));
    Screen().Init(now->stateData->diff, CurrencyType::Coins);
    Screen().priceText->SetPrice(*gameStateManager->currencyManager, "tokens", now->tokenPrice);
}

void NotEnoughCurrencyState::TryToPurchaseCoins() {
    VqCurrencyManager& currencies = *gameStateManager->currencyManager;
    if (currencies.TokensBalance() >= now->tokenPrice) {
        currencies.Convert("tokens", now->tokenPrice, "coins", now->stateData->diff, now->stateData->eventId);
        currencies.WriteChanges(true);
        UserPrefs::Save();
        ChangeState(nullptr, now->stateData);
    } else if (gameStateManager->dmSpecialOfferManager->CanBuyCoinPack()) {
        GiveWayToShop({.showBoxesPanel = false, .scorllToDMSpeicalOffer = "true"});
    } else {
        GiveWayToShop({.scrollToTokens = true});
    }
}

// Tokens for money

void NotEnoughCurrencyState::OfferTokens() {
    now->selectedTokenIap = nullptr;
    for (const auto& pack : gameStateManager->shopItemConfig->VqManager().FindPurchaseScreenItems()) {
        if (TokensInPack(*pack) < std::max(now->stateData->diff, 1)) continue;
        if (!now->selectedTokenIap || TokensInPack(*pack) < TokensInPack(*now->selectedTokenIap))
            now->selectedTokenIap = pack;
    }
    if (!now->selectedTokenIap) return GiveWayToShop({.scrollToTokens = true, .showBoxesPanel = false});

    Screen().SetTokenImage(now->selectedTokenIap->iapShopItem->iapId);
    Screen().Init(TokensInPack(*now->selectedTokenIap), CurrencyType::Tokens);
    Screen().priceText->SetText(now->selectedTokenIap->GetStoreIapPack()->formattedPrice);
}

void NotEnoughCurrencyState::TryToPurchaseTokens() {
    if (!AppPlugin::IsNetworkAvailable()) {
        gameStateManager->Open<NoConnectionState>();
        return;
    }
    const auto pack = now->selectedTokenIap; // a store that answers at once closes the dialog
    gameStateManager->shopItemConfig->VqManager().Buy(*pack, Tag());
}

}
