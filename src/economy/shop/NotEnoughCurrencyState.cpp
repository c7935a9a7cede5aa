#include "economy/shop/NotEnoughCurrencyState.h"

#include <climits>
#include <cmath>

#include "core/prefs/UserPrefs.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/purchases/VqPurchasingManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/shop/NotEnoughCurrencyUIController.h"
#include "economy/shop/ShopState.h"
#include "economy/shop/VqShopItemConfig.h"
#include "monetisation/purchases/IapPack.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// 0 for a pack that is mainly something else.
int TokensInPack(const IapShopItemHandler& pack) {
    const ShopItem& item = *pack.shopItem;
    return item.rewards[0].id == "tokens" ? item.GetCurrencyRewardAmount("tokens", 0) : 0;
}

}

NotEnoughCurrencyUIController& NotEnoughCurrencyState::Screen() const {
    return dynamic_cast<NotEnoughCurrencyUIController&>(*uiController);
}

bool NotEnoughCurrencyState::OpenOrShop(VqGameStateManager& game, const NotEnoughCurrencyStateData& lack) {
    const bool hasPacks = !game.shopItemConfig->VqManager().FindPurchaseScreenItems().empty();
    if (hasPacks)
        game.Open<NotEnoughCurrencyState>(std::make_shared<NotEnoughCurrencyStateData>(lack));
    else
        game.Open<ShopState>(std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true}));
    return hasPacks;
}

void NotEnoughCurrencyState::TryAgain(const Value& entryData) {
    const auto lack = entryData.Record<NotEnoughCurrencyStateData>();
    if (lack && lack->buy) lack->buy();
}

int NotEnoughCurrencyState::Balance() const {
    return gameStateManager->currencyManager->GetBalanceForCurrency(CurrencyIdOf(now->stateData->currencyType));
}

int NotEnoughCurrencyState::Missing() const { return now->price - Balance(); }

void NotEnoughCurrencyState::OnEnter(BaseGameState* previousState, Value entryData) {
    ClosableState::OnEnter(previousState, entryData);
    if (!entryData.IsNone()) {
        now->stateData = entryData.Record<NotEnoughCurrencyStateData>();
        if (!now->stateData) throw InvalidCastError("The data is no NotEnoughCurrencyStateData");
        now->price = SaturatedSum(now->stateData->diff, Balance());
    }
    if (!now->stateData) {
        ChangeState(nullptr);
        return;
    }
    if (Missing() <= 0) return;
    now->stateData->diff = Missing();
    if (now->stateData->currencyType == CurrencyType::Coins)
        OfferCoins();
    else
        OfferTokens();
}

void NotEnoughCurrencyState::OnUpdate() {
    ClosableState::OnUpdate();
    if (!now->stateData) return;
    if (Missing() > 0) return FollowBalances();
    if (!ShowNextReward(*this, now->stateData)) ChangeState(nullptr, now->stateData);
}

void NotEnoughCurrencyState::OnAction(GameAction gameAction, Value actionData) {
    if (gameAction == GameAction::Shop)
        VisitShop({.scrollToTokens = true});
    else if (gameAction != GameAction::Buy)
        ClosableState::OnAction(gameAction, std::move(actionData));
    else if (now->stateData->currencyType == CurrencyType::Coins)
        TryToPurchaseCoins();
    else
        TryToPurchaseTokens();
}

/// A slow store or a late video may bring some of either currency.
void NotEnoughCurrencyState::FollowBalances() {
    if (now->stateData->currencyType != CurrencyType::Coins) return;
    if (now->stateData->diff == Missing() && now->couldPay == CanPayForCoins()) return;
    now->stateData->diff = Missing();
    OfferCoins();
}

/// It makes way, since the shop may have to ask about coins itself.
void NotEnoughCurrencyState::VisitShop(ShopStateData wishes) {
    VqGameStateManager& game = *gameStateManager;
    if (!game.ActiveStates().Contains(game.Find<ShopState>())) // whose own question is over
        wishes.whenLeft = [this, lack = now->stateData, price = now->price] { ReturnFromShop(lack, price); };
    game.CloseAndOpen<ShopState>(std::make_shared<ShopStateData>(std::move(wishes)));
}

void NotEnoughCurrencyState::ReturnFromShop(const std::shared_ptr<NotEnoughCurrencyStateData>& lack, int price) {
    VqGameStateManager& game = *gameStateManager;
    lack->diff = price - game.currencyManager->GetBalanceForCurrency(CurrencyIdOf(lack->currencyType));
    if (lack->diff <= 0)
        game.ChangeState(nullptr, lack);
    else if (lack->currencyType == CurrencyType::Coins &&
             game.currencyManager->TokensBalance() >= TokensFor(lack->diff))
        game.CloseAndOpen<NotEnoughCurrencyState>(lack);
    else
        game.ChangeState(nullptr); // the answer was no
}

// Coins for tokens

int NotEnoughCurrencyState::TokensFor(int coins) const {
    const double tokens = std::ceil(coins / double(gameStateManager->purchasingManager->coinsPerToken));
    return static_cast<int>(std::clamp(tokens, 1.0, double(INT_MAX)));
}

void NotEnoughCurrencyState::OfferCoins() {
    now->tokenPrice = TokensFor(now->stateData->diff);
    Screen().Init(now->stateData->diff, CurrencyType::Coins, ToText(now->tokenPrice, "#,0"));
    now->couldPay = CanPayForCoins();
    Screen().SetCanPay(now->couldPay);
}

bool NotEnoughCurrencyState::CanPayForCoins() const {
    return gameStateManager->currencyManager->TokensBalance() >= now->tokenPrice;
}

void NotEnoughCurrencyState::TryToPurchaseCoins() {
    const int coins = now->stateData->diff;
    if (CanPayForCoins()) {
        VqCurrencyManager& currencies = *gameStateManager->currencyManager;
        currencies.Convert("tokens", now->tokenPrice, "coins", coins, now->stateData->eventId);
        currencies.WriteChanges(true);
        UserPrefs::Save();
        ChangeState(nullptr, now->stateData);
    } else if (gameStateManager->dmSpecialOfferManager->CanBuyCoinPack(coins)) {
        VisitShop({.scorllToDMSpeicalOffer = "true"});
    } else {
        VisitShop({.scrollToTokens = true});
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
    if (!now->selectedTokenIap) return VisitShop({.scrollToTokens = true});

    Screen().SetTokenImage(now->selectedTokenIap->iapShopItem->iapId);
    Screen().Init(TokensInPack(*now->selectedTokenIap), CurrencyType::Tokens,
                  now->selectedTokenIap->GetStoreIapPack()->formattedPrice);
}

void NotEnoughCurrencyState::TryToPurchaseTokens() {
    const auto pack = now->selectedTokenIap; // a store that answers at once closes the dialog
    gameStateManager->shopItemConfig->VqManager().Buy(*pack, Tag());
}

}
