/*
 * Sells the pass and leads on to its unlock. Buy either pays with a game currency and finishes at
 * once, or starts a store purchase whose answer arrives as the ScoreEventPassBought event. Both
 * ways, and an entry with the pass already owned, end in OnBattlePassPurchased. A reward received
 * on entry is kept in the visit and travels on to the unlock screen.
 */
#include "events/score/pass/PurchaseBattlePassState.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "economy/purchases/VqPurchasingManager.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "effects/audio/GameAudioEventManager.h"
#include "events/LiveOpsManager.h"
#include "events/score/pass/BattlePassPrice.h"
#include "events/score/pass/BattlePassUnlockState.h"
#include "events/score/pass/PurchaseBattlePassUIController.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;

using namespace Engine;

ScoreEventManager& PurchaseBattlePassState::Event() const {
    return gameStateManager->liveOpsManager->GetScoreEventManager();
}

bool PurchaseBattlePassState::CanBeEntered() const { return Event().Configuration() != nullptr; }

void PurchaseBattlePassState::OnEnter(BaseGameState* previousState, Value data) {
    ClosableState::OnEnter(previousState, data);
    // Data without a reward leaves the kept one as it is.
    if (const auto reward = data.Record<MilestoneReward>()) now->activeReward = reward;
    now->screen = &dynamic_cast<PurchaseBattlePassUIController&>(*uiController);
    now->screen->Init(Event());
    // Listens before the check below, so that an answer from the store is caught by one or the
    // other.
    gameStateManager->eventBus->AddListener(GameEvent::ScoreEventPassBought, this,
                                            &PurchaseBattlePassState::OnBattlePassPurchased);
    if (Event().HasPurchasedPass()) OnBattlePassPurchased({}); // the store has answered while a dialog was open
}

void PurchaseBattlePassState::OnExit(BaseGameState* nextState, Value data) {
    ClosableState::OnExit(nextState, std::move(data));
    if (now->screen) now->screen->Deinit();
    gameStateManager->eventBus->RemoveListener(GameEvent::ScoreEventPassBought, this,
                                               &PurchaseBattlePassState::OnBattlePassPurchased);
}

void PurchaseBattlePassState::OnAction(GameAction gameAction, Value data) {
    if (gameAction == GameAction::Buy)
        Buy();
    else
        ClosableState::OnAction(gameAction, std::move(data));
}

// The order matters: an event that is over sells nothing, an owned pass isn't paid for again, and
// without a network no purchase of either kind begins.
void PurchaseBattlePassState::Buy() {
    if (!Event().IsActive()) return;
    const BattlePassActivationPriceConfig& price = BattlePassPrice::Of(*gameStateManager);
    if (Event().HasPurchasedPass()) // one that was owed
        OnBattlePassPurchased({});
    else if (!AppPlugin::IsNetworkAvailable())
        gameStateManager->Open<NoConnectionState>();
    else if (TryPurchaseBattlePass(price.currencyId, price.amount))
        OnBattlePassPurchased({});
}

bool PurchaseBattlePassState::TryPurchaseBattlePass(BattlePassActivationCurrencyId currency, int amount) {
    // The result of a store purchase isn't known yet, so false keeps Buy from opening the unlock;
    // the event listener does that later.
    if (currency == BattlePassActivationCurrencyId::IAP_ID) {
        AskTheStore();
        return false;
    }
    using enum NotEnoughCurrencyStateScenario;
    VqGameStateManager& game = *gameStateManager;
    // For a currency price, iapID names the currency to take.
    const std::string currencyId = BattlePassPrice::Of(game).iapID;
    const bool inCoins = currency == BattlePassActivationCurrencyId::coins;
    const Price price{currencyId, amount, Tag(), inCoins ? CoinsForBattlePass : TokensForBattlePass};
    // True means that the shortage has been dealt with there, so nothing may be taken or unlocked
    // here.
    if (HandleNotEnoughCurrency(game, price)) return false;
    Pay(currencyId, amount);
    game.gameAudioEventManager->PlaySpend(currencyId);
    return true;
}

void PurchaseBattlePassState::Pay(const std::string& currencyId, int amount) {
    // Joins the payment and the pass in one save, so that an interruption can't store the one
    // without the other.
    const UserPrefs::OneSave oneSave;
    // A price of 0 takes nothing but still grants the pass.
    if (amount > 0)
        gameStateManager->currencyManager->TakeCurrency(currencyId, amount, ScoreEventManager::Source, true);
    Event().BuyBattlePass();
}

void PurchaseBattlePassState::AskTheStore() {
    const auto product = BattlePassPrice::StoreProduct(*gameStateManager);
    // Without a product the tap has no effect.
    if (!product) return;
    const ProcessingPurchase purchase(VqPurchasingManager::BattlePassProcessingId, "Battle-Pass",
                                      BattlePassPrice::Of(*gameStateManager).iapID,
                                      Json::Object({{"ScoreEvent", ScoreEventManager::Source}}));
    gameStateManager->purchasingManager->StartBuyingPurchase(purchase, product);
}

// Reached from the listener, OnEnter and Buy. The exchange empties the kept reward, so a second
// call can't hand on the same one.
void PurchaseBattlePassState::OnBattlePassPurchased(Value) {
    auto unlock = std::make_shared<BattlePassUnlockData>();
    unlock->activeReward = std::exchange(now->activeReward, nullptr);
    gameStateManager->CloseAndOpen<BattlePassUnlockState>(unlock);
}

}
