#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: opens a box.
class BoxesRewardState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
