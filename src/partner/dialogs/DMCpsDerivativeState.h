#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: leads to the partner's products.
class DMCpsDerivativeState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool CAnShowCpsDerivative(int64_t /*session*/) const { return false; }
};

}
