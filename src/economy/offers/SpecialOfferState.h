#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: a special offer.
class SpecialOfferState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
