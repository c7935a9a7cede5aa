#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: asks the player's age.
class AgeGateState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool CanOpen() const { return false; }
};

}
