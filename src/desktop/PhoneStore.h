#pragma once

#include "desktop/PhoneMemory.h"

namespace Brenvik::Velmora {

/// The store of the stand-in phone. Its products and their prices stand in the content pack's `phone/store.txt`; what
/// isn't named there is sold too. A purchase is kept until the game confirms it, and told again after a restart.
class PhoneStore {
public:
    explicit PhoneStore(PhoneMemory& memory);

    /// Prices by product: in dollars, a text that is shown as it stands, or null for what isn't sold. The rest costs
    /// what the pack says.
    void SetPrices(const Engine::Json& table) { prices = table; }
    /// "Handful of tokens, $1.99".
    std::string Describe(const std::string& id) const;

    // Texts of the messages that phones send.
    std::string ProductsText(const std::string& ids) const; // separated by commas; without those that aren't sold
    std::string Buy(const std::string& id);
    /// Those of earlier starts that nobody has confirmed, each once.
    std::vector<Engine::Json> TakeEarlierPurchases() { return std::exchange(earlierPurchases, {}); }
    void Confirm(const std::string& id, const std::string& receipt);

private:
    double PriceOf(const std::string& id) const;
    std::string FormattedPriceOf(const std::string& id) const;

    PhoneMemory& memory;
    Engine::Json prices;
    std::vector<Engine::Json> earlierPurchases;
};

}
