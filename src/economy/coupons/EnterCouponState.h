#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: takes the code of a coupon.
class EnterCouponState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
