#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the island that the player restores.
class BuilderState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
