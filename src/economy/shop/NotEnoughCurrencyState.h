#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: offers the currency that is short.
class NotEnoughCurrencyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
