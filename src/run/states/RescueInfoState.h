#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: tells how a friend is freed.
class RescueInfoState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
