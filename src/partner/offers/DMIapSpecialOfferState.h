#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: an offer paid in the store.
class DMIapSpecialOfferState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
