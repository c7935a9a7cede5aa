#pragma once

#include <string_view>

namespace Brenvik::Velmora {

class VqEventBus;

/// What the player owns, as far as screens show it.
class Balances {
public:
    virtual ~Balances() = default;
    /// 0 for a currency that the player never had.
    virtual int Balance(std::string_view currencyId) const = 0;
    /// Where changes of the balances are announced.
    virtual VqEventBus& BalanceEvents() const = 0;
};

}
