/*
 * Adds callback lists with typed arguments to the common event bus. Those for balances and the
 * currency panel belong to one bus object, while those for restored user state and for events are
 * static and shared by the whole program. The small methods only pass their arguments on to the
 * matching list.
 */
#pragma once

#include "core/events/EventBus.h"

namespace Brenvik::Velmora {

/// Also has lists of their own for what screens listen to all the time.
class VqEventBus : public EventBus {
public:
    // Balances, as they are now.
    Engine::CallbackList<int> onCurrencyCoinsChange, onCurrencyGemsChange, onCurrencyTokensChange,
        onCurrencyRaccoonsChange, onCurrencySeasonalTokensChange;
    // The methods below fire only the list of their own currency, so this one has to be called
    // separately.
    Engine::CallbackList<> onBalanceChange; // of any currency
    Engine::CallbackList<> onCurrencyPanelShow, onCurrencyPanelHide;

    void CurrencyCoinsChange(int coins) { onCurrencyCoinsChange(coins); }
    void CurrencyGemsChange(int gems) { onCurrencyGemsChange(gems); }
    void CurrencyTokensChange(int tokens) { onCurrencyTokensChange(tokens); }
    void CurrencyRaccoonsChange(int raccoons) { onCurrencyRaccoonsChange(raccoons); }
    void CurrencySeasonalTokensChange(int seasonalTokens) { onCurrencySeasonalTokensChange(seasonalTokens); }
    void CurrencyPanelShow() { onCurrencyPanelShow(); }
    void CurrencyPanelHide() { onCurrencyPanelHide(); }

    // Being inline, these can be defined in the header and still exist only once.
    // `onUserStateRestored` has no method of its own below and is called directly or through
    // `SafeCallAction`.
    static inline Engine::CallbackList<> onUserStateRestored, onSeasonalTokenEventChanged, onSeasonalTokenEventEnd,
        onScoreEventEnd;

    static void SafeCallAction(const Engine::CallbackList<>& action) { action(); }
    static void SeasonalTokenEventChanged() { onSeasonalTokenEventChanged(); }
    static void SeasonalTokenEventEnd() { onSeasonalTokenEventEnd(); }
    static void ScoreEventEnd() { onScoreEventEnd(); }
};

}
