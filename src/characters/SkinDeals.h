#pragma once

#include <optional>
#include <string>

namespace Brenvik::Velmora {

/// Sells whole skins for a while, in place of their parts.
class SkinDeals {
public:
    struct Price {
        std::string currencyId;
        int amount = 0;
    };

    /// None unless it sells the skin now.
    virtual std::optional<Price> PriceOfSkin(const std::string& skinId) = 0;

protected:
    ~SkinDeals() = default;
};

}
