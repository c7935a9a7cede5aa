#pragma once

#include <functional>

#include "economy/shop/CurrencyType.h"
#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// What the player was about to buy.
enum class NotEnoughCurrencyStateScenario : int {
    None,
    CoinsForBuilderAttractionUpgrade,
    CoinsForRaccoonBox,
    CoinsForGadgetPurchase,
    CoinsForBattlePass,
    TokensForSaveMe,
    TokensForGadget,
    TokensForBattlePass
};

/// The state that opened the dialog gets this back when the player has got what was missing.
struct NotEnoughCurrencyStateData {
    CurrencyType currencyType = CurrencyType::Coins;
    int diff = 0;        // how much is missing
    std::string eventId; // what is bought, for analytics
    NotEnoughCurrencyStateScenario scenario = NotEnoughCurrencyStateScenario::None;
    /// Set when tokens were short for the coins. It converts and saves, or answers false while they still are.
    std::function<bool()> conversionAction = nullptr;
};

/// Not built yet: offers the currency that is short.
class NotEnoughCurrencyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
