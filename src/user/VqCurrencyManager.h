#pragma once

#include <string_view>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class VqEventBus;

/// Not built yet: what the player owns. Every balance is 0.
class VqCurrencyManager : public Engine::Object {
public:
    class CurrencyState {
    public:
        int GetBalance([[maybe_unused]] std::string_view currencyId) const { return 0; }
    };

    Engine::Wired<VqEventBus> eventBus;
    const CurrencyState& GetCurrencyState() const { return currencyState; }

private:
    CurrencyState currencyState;
};

}
