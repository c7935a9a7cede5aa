#include "screens/numbers/CurrencyUIController.h"

#include "engine/animation/Timeline.h"
#include "engine/registry/Class.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "screens/numbers/Balances.h"
#include "screens/numbers/CurrencyPanelController.h"

namespace Brenvik::Velmora {

void CurrencyUIController::Init(const Balances& balances, UIManager& uiManager) {
    using This = CurrencyUIController;
    DeInit();
    eventBus = &balances.BalanceEvents();
    if (coinsPanel) {
        UpdateCoinBalance(balances.Balance("coins"));
        eventBus->onCurrencyCoinsChange.Add(this, &This::UpdateCoinBalance);
    }
    if (gemsPanel) {
        UpdateGemBalance(balances.Balance("gems"));
        eventBus->onCurrencyGemsChange.Add(this, &This::UpdateGemBalance);
    }
    if (tokensPanel) {
        UpdateTokenBalance(balances.Balance("tokens"));
        eventBus->onCurrencyTokensChange.Add(this, &This::UpdateTokenBalance);
    }
    if (raccoonsPanel) {
        UpdateRaccoonBalance(balances.Balance("raccoons"));
        eventBus->onCurrencyRaccoonsChange.Add(this, &This::UpdateRaccoonBalance);
    }
    if (seasonalTokensPanel) {
        UpdateSeasonalTokensBalance(balances.Balance("seasonal-tokens"));
        eventBus->onCurrencySeasonalTokensChange.Add(this, &This::UpdateSeasonalTokensBalance);
        // The event's picture may come later, and whoever shows the panel then sets it.
        Engine::Sprite* token = uiManager.GetSeasonalTokenSprite();
        if (token)
            seasonalTokensPanel->SetIcon(token);
        else
            seasonalTokensPanel->Enable(false);
    }
    eventBus->onCurrencyPanelHide.Add(this, &This::TryHideCurrencyPanel);
    eventBus->onCurrencyPanelShow.Add(this, &This::TryShowCurrencyPanel);
}

void CurrencyUIController::DeInit() {
    using This = CurrencyUIController;
    if (!eventBus) return;
    eventBus->onCurrencyCoinsChange.Remove(this, &This::UpdateCoinBalance);
    eventBus->onCurrencyGemsChange.Remove(this, &This::UpdateGemBalance);
    eventBus->onCurrencyTokensChange.Remove(this, &This::UpdateTokenBalance);
    eventBus->onCurrencyRaccoonsChange.Remove(this, &This::UpdateRaccoonBalance);
    eventBus->onCurrencySeasonalTokensChange.Remove(this, &This::UpdateSeasonalTokensBalance);
    eventBus->onCurrencyPanelHide.Remove(this, &This::TryHideCurrencyPanel);
    eventBus->onCurrencyPanelShow.Remove(this, &This::TryShowCurrencyPanel);
}

void CurrencyUIController::UpdateCoinBalance(int balance) { coinsPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateGemBalance(int balance) { gemsPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateTokenBalance(int balance) { tokensPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateRaccoonBalance(int balance) { raccoonsPanel->UpdateBalance(balance); }
void CurrencyUIController::UpdateSeasonalTokensBalance(int balance) { seasonalTokensPanel->UpdateBalance(balance); }

void CurrencyUIController::TrySetSeasonalTokenIcon(Engine::Sprite* sprite) {
    if (seasonalTokensPanel) seasonalTokensPanel->SetIcon(sprite);
}

static void TryEnable(CurrencyPanelController* panel, bool enable) {
    if (panel) panel->Enable(enable);
}
void CurrencyUIController::TryEnableCoinsPanel(bool enable) { TryEnable(coinsPanel, enable); }
void CurrencyUIController::TryEnableGemsPanel(bool enable) { TryEnable(gemsPanel, enable); }
void CurrencyUIController::TryEnableTokensPanel(bool enable) { TryEnable(tokensPanel, enable); }
void CurrencyUIController::TryEnableRaccoonPanel(bool enable) { TryEnable(raccoonsPanel, enable); }
void CurrencyUIController::TryEnableSeasonalTokensPanel(bool enable) { TryEnable(seasonalTokensPanel, enable); }

void CurrencyUIController::TryShowCurrencyPanel() {
    if (showDirector) showDirector->Play();
}
void CurrencyUIController::TryHideCurrencyPanel() {
    if (hideDirector) hideDirector->Play();
}

void CurrencyUIController::Register() {
    using This = CurrencyUIController;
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
