#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: leads to the store's game centre.
class DMVivoGameCenterState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
