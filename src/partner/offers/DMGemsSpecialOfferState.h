#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: an offer paid with gems.
class DMGemsSpecialOfferState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
