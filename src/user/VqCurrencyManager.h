#pragma once

#include <string_view>

#include "engine/objects/Object.h"
#include "screens/numbers/Balances.h"

namespace Brenvik::Velmora {

class UserManager;
class VqBigQueryTracker;
class VqEventBus;

/// Not built yet: the player's accounts.
class CurrencyState {
public:
    int GetBalance([[maybe_unused]] std::string_view currencyId) const { return 0; }
};

/// Not built yet: what the player owns. Every balance is 0.
class VqCurrencyManager : public Engine::Object, public Balances {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<UserManager> userManager;

    void Init() {}

    Engine::Wired<VqEventBus> eventBus;
    const CurrencyState& GetCurrencyState() const { return currencyState; }
    int Balance(std::string_view currencyId) const override { return currencyState.GetBalance(currencyId); }
    VqEventBus& BalanceEvents() const override { return *eventBus; }

    int GetBalanceForCurrency(std::string_view currencyId) const { return Balance(currencyId); }
    int HeadStartBoostBalance() const { return Balance("headstart-boost"); }
    int TakeCurrency(const std::string& /*currencyId*/, int /*amount*/, const std::string& /*receiptData*/,
                     const std::string& /*eventId*/, const std::string& /*eventItemId*/, bool /*writeChanges*/,
                     bool /*createEvent*/) {
        return 0;
    }
    int TokensBalance() const { return Balance("tokens"); }
    int GotFreeCurrency(const std::string& /*currencyId*/, int /*amount*/, const std::string& /*eventId*/,
                        const std::string& /*eventItemId*/, bool /*writeChanges*/, bool /*createEvent*/) {
        return 0;
    }

private:
    CurrencyState currencyState;
};

}
