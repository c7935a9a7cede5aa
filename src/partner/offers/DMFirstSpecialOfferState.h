#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the offer for a first purchase.
class DMFirstSpecialOfferState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
