#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the player's boxes.
class BountyBoxesState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
