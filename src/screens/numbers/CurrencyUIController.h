#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Sprite;
class TimelinePlayer;
}

namespace Brenvik::Velmora {

class CurrencyPanelController;
class SeasonalTokensCurrencyPanelController;
class UIManager;
class Balances;
class VqEventBus;

/// The currency bar: follows the balances from `Init` to `DeInit`. Any panel may be missing. A bar with figures of its
/// own is told them after `DeInit`.
class CurrencyUIController : public Engine::Component {
public:
    Engine::Ref<CurrencyPanelController> coinsPanel, gemsPanel, tokensPanel, raccoonsPanel;
    Engine::Ref<SeasonalTokensCurrencyPanelController> seasonalTokensPanel;
    Engine::Ref<Engine::TimelinePlayer> showDirector, hideDirector; // slide the bar in and out

    void Init(const Balances& balances, UIManager& uiManager);
    void DeInit();

    void UpdateCoinBalance(int balance);
    void UpdateGemBalance(int balance);
    void UpdateTokenBalance(int balance);
    void UpdateRaccoonBalance(int balance);
    void UpdateSeasonalTokensBalance(int balance);
    void TrySetSeasonalTokenIcon(Engine::Sprite* sprite);
    void TryEnableCoinsPanel(bool enable);
    void TryEnableGemsPanel(bool enable);
    void TryEnableTokensPanel(bool enable);
    void TryEnableRaccoonPanel(bool enable);
    void TryEnableSeasonalTokensPanel(bool enable);
    void TryShowCurrencyPanel();
    void TryHideCurrencyPanel();

    static void Register();

private:
    Engine::Wired<VqEventBus> eventBus;
};

}
