#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: explains skin parts.
class DMSKinPartTipsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool TryOpen() { return false; }
};

}
