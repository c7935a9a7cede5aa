#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the star roulette.
class DMRouletteState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
