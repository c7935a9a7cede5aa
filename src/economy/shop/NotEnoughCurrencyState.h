#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

enum class NotEnoughCurrencyScenario : int { None, TokensForSaveMe = 5, TokensForGadget };

/// The state that opened the offer gets this back.
struct NotEnoughCurrencyStateData {
    std::string currencyId;
    int missingAmount = 0;
    std::string eventId;
    NotEnoughCurrencyScenario scenario = NotEnoughCurrencyScenario::None;
};

/// Not built yet: offers the currency that is short.
class NotEnoughCurrencyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
