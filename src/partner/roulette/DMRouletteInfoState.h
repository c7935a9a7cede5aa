#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: explains the star roulette.
class DMRouletteInfoState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
