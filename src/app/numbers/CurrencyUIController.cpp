/*
 * Keeps the currency panels in step with the player's balances. Init shows each current balance
 * once and then subscribes to the event bus, whose change events carry later values straight to
 * the matching panel. A panel pointer may be null, in which case its currency is neither read nor
 * subscribed. DeInit undoes the subscriptions through the eventBus pointer that Init stored, so
 * Init must have run before it.
 */
#include "app/numbers/CurrencyUIController.h"

#include "app/managers/VqEventBus.h"
#include "app/numbers/CurrencyPanelController.h"
#include "app/ui/UIManager.h"
#include "engine/animation/Timeline.h"
#include "engine/registry/Class.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void CurrencyUIController::Init(VqCurrencyManager& manager, UIManager& uIManager) {
    using This = CurrencyUIController;
    currencyManager = &manager;
    eventBus = manager.eventBus;
    auto& balances = manager.GetCurrencyState();
    if (coinsPanel) {
        // The first value is set by hand, because the event only reports later changes; without
        // this the panel would show no balance until the first one.
        UpdateCoinBalance(balances.GetBalance("coins"));
        eventBus->onCurrencyCoinsChange.Add(this, &This::UpdateCoinBalance);
    }
    if (gemsPanel) {
        UpdateGemBalance(balances.GetBalance("gems"));
        eventBus->onCurrencyGemsChange.Add(this, &This::UpdateGemBalance);
    }
    if (tokensPanel) {
        UpdateTokenBalance(balances.GetBalance("tokens"));
        eventBus->onCurrencyTokensChange.Add(this, &This::UpdateTokenBalance);
    }
    if (raccoonsPanel) {
        UpdateRaccoonBalance(balances.GetBalance("raccoons"));
        eventBus->onCurrencyRaccoonsChange.Add(this, &This::UpdateRaccoonBalance);
    }
    if (seasonalTokensPanel) {
        // Without a sprite for the token the panel is switched off and gets no balance events, so
        // a later icon alone doesn't bring it back.
        if (Engine::Sprite* token = uIManager.GetSeasonalTokenSprite()) {
            seasonalTokensPanel->SetIcon(token);
            UpdateSeasonalTokensBalance(balances.GetBalance("seasonal-tokens"));
            eventBus->onCurrencySeasonalTokensChange.Add(this, &This::UpdateSeasonalTokensBalance);
        } else {
            seasonalTokensPanel->Enable(false);
        }
    }
    eventBus->onCurrencyPanelHide.Add(this, &This::TryHideCurrencyPanel);
    eventBus->onCurrencyPanelShow.Add(this, &This::TryShowCurrencyPanel);
}

void CurrencyUIController::DeInit() {
    using This = CurrencyUIController;
    // Handlers are removed without asking which panels exist, so Remove has to accept one that
    // Init never added.
    eventBus->onCurrencyCoinsChange.Remove(this, &This::UpdateCoinBalance);
    eventBus->onCurrencyGemsChange.Remove(this, &This::UpdateGemBalance);
    eventBus->onCurrencyTokensChange.Remove(this, &This::UpdateTokenBalance);
    eventBus->onCurrencyRaccoonsChange.Remove(this, &This::UpdateRaccoonBalance);
    eventBus->onCurrencySeasonalTokensChange.Remove(this, &This::UpdateSeasonalTokensBalance);
    eventBus->onCurrencyPanelHide.Remove(this, &This::TryHideCurrencyPanel);
    eventBus->onCurrencyPanelShow.Remove(this, &This::TryShowCurrencyPanel);
}

// These five use their panel without a null check, since Init calls and subscribes them only where
// the panel is set. Calling one from elsewhere needs the same check first.
void CurrencyUIController::UpdateCoinBalance(int balance) { coinsPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateGemBalance(int balance) { gemsPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateTokenBalance(int balance) { tokensPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateRaccoonBalance(int balance) { raccoonsPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateSeasonalTokensBalance(int balance) { seasonalTokensPanel->UpdateBalance(balance); }

void CurrencyUIController::TrySetSeasonalTokenIcon(Engine::Sprite* sprite) {
    if (seasonalTokensPanel) seasonalTokensPanel->SetIcon(sprite);
}

// Lets callers switch a currency on or off without knowing which panels this screen has; a null
// panel is passed over.
static void TryEnable(CurrencyPanelController* panel, bool enable) {
    if (panel) panel->Enable(enable);
}
void CurrencyUIController::TryEnableCoinsPanel(bool enable) { TryEnable(coinsPanel, enable); }
void CurrencyUIController::TryEnableGemsPanel(bool enable) { TryEnable(gemsPanel, enable); }
void CurrencyUIController::TryEnableTokensPanel(bool enable) { TryEnable(tokensPanel, enable); }
void CurrencyUIController::TryEnableRaccoonPanel(bool enable) { TryEnable(raccoonsPanel, enable); }
void CurrencyUIController::TryEnableSeasonalTokensPanel(bool enable) { TryEnable(seasonalTokensPanel, enable); }

void CurrencyUIController::TryShowCurrencyPanel() {
    // With no timeline set, the event has no effect and the panels stay as they are.
    if (showDirector) showDirector->Play();
}
void CurrencyUIController::TryHideCurrencyPanel() {
    if (hideDirector) hideDirector->Play();
}

void CurrencyUIController::Register() {
    using This = CurrencyUIController;
    // The quoted names are independent of the members, so renaming a member leaves its registered
    // name unchanged.
    Engine::Class<This, Engine::Component>("CurrencyUIController")
        .Field("CoinsPanel", &This::coinsPanel)
        .Field("GemsPanel", &This::gemsPanel)
        .Field("TokensPanel", &This::tokensPanel)
        .Field("RaccoonsPanel", &This::raccoonsPanel)
        .Field("SeasonalTokensPanel", &This::seasonalTokensPanel)
        .Field("ShowDirector", &This::showDirector)
        .Field("HideDirector", &This::hideDirector);
}

}
