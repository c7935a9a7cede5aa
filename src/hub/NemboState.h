#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the wall of other games.
class NemboState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
