#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the offer for a first purchase, after a crash.
class DMSaveMeFirstSpecialOfferState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
