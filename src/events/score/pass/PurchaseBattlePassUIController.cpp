/*
 * Shows the offer of the pass with its price, the time left and the player's balance. Init binds
 * the event and forces a first drawing; after that OnUpdate calls Refresh each frame, which
 * redraws only when the shown second changes. The buttons merely fire actions, so the buying
 * itself happens in the game state that receives them.
 */
#include "events/score/pass/PurchaseBattlePassUIController.h"

#include "core/localisation/L10n.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/score/ScoreEventManager.h"
#include "events/score/pass/BattlePassPrice.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PurchaseBattlePassUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonBuy->RegisterClick(*gameStateManager, GameAction::Buy);
    // All three ways of declining fire the same action.
    for (const auto& button : {buttonClose, buttonSkip, buttonNoThanks})
        button->RegisterClick(*gameStateManager, GameAction::Close);
}

void PurchaseBattlePassUIController::Init(ScoreEventManager& event) {
    scoreEventManager = &event;
    currencyUIController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
    InitCurrencyPanel();
    // Refresh yields 0 for an event that is over and counts from 1 while one runs, so -1 matches
    // neither and the first call draws.
    shownSeconds = -1;
    Refresh();
}

void PurchaseBattlePassUIController::Deinit() { currencyUIController->DeInit(); }

// At most one panel is turned on; for a price in the store all three get false.
void PurchaseBattlePassUIController::InitCurrencyPanel() {
    const BattlePassActivationCurrencyId currency = BattlePassPrice::Of(*gameStateManager).currencyId;
    currencyUIController->TryEnableCoinsPanel(currency == BattlePassActivationCurrencyId::coins);
    currencyUIController->TryEnableGemsPanel(currency == BattlePassActivationCurrencyId::gems);
    currencyUIController->TryEnableTokensPanel(currency == BattlePassActivationCurrencyId::tokens);
}

void PurchaseBattlePassUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    // Updates may come before Init has set the event.
    if (scoreEventManager) Refresh();
}

void PurchaseBattlePassUIController::Refresh() {
    const TimeSpan left = scoreEventManager->GetEndOfEventDateTime() - Clock::LocalNow();
    const bool isActive = scoreEventManager->IsActive();
    // The 1 added keeps a running event apart from one that is over: 59.4 seconds left give 60,
    // and 0.4 give 1, while 0 stands for the end alone.
    const int64_t seconds = isActive ? left.ticks / TimeSpan::PerSecond + 1 : 0;
    if (std::exchange(shownSeconds, seconds) == seconds) return;
    timerText->SetText(isActive ? TimerTextHelper::GetFormattedTimerText(left) : L10n::GetText("score_event.over"));
    // Asked anew with each second of a running event, so a store that gets ready later still
    // brings its price and enables the button.
    const bool isOnSale = BattlePassPrice::ShowOn(*priceAmountText, *gameStateManager);
    // ShowOn leaves the text alone when it returns false, so an earlier price would stay without
    // this.
    if (!isOnSale) priceAmountText->SetText(L10n::GetText("score_event.not_on_sale"));
    buttonBuy->SetInteractable(isActive && isOnSale);
}

void PurchaseBattlePassUIController::Register() {
    using This = PurchaseBattlePassUIController;
    // The registered names are separate from the members' spelling: most begin with a capital,
    // timerText doesn't.
    Class<This, OffsetedUIController>("PurchaseBattlePassUIController")
        .Field("CurrencyUIController", &This::currencyUIController)
        .Field("ButtonBuy", &This::buttonBuy)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("ButtonNoThanks", &This::buttonNoThanks)
        .Field("PriceAmountText", &This::priceAmountText)
        .Field("timerText", &This::timerText);
}

}
