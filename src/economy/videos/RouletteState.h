#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the wheel of rewards.
class RouletteState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
