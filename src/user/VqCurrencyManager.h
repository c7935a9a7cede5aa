#pragma once

#include <string_view>

#include "engine/objects/Object.h"
#include "screens/numbers/Balances.h"

namespace Brenvik::Velmora {

class UserManager;
class VqBigQueryTracker;
class VqEventBus;

/// Not built yet: what the player owns. Every balance is 0.
class VqCurrencyManager : public Engine::Object, public Balances {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<UserManager> userManager;

    void Init() {}

    class CurrencyState {
    public:
        int GetBalance([[maybe_unused]] std::string_view currencyId) const { return 0; }
    };

    Engine::Wired<VqEventBus> eventBus;
    const CurrencyState& GetCurrencyState() const { return currencyState; }
    int Balance(std::string_view currencyId) const override { return currencyState.GetBalance(currencyId); }
    VqEventBus& BalanceEvents() const override { return *eventBus; }

private:
    CurrencyState currencyState;
};

}
