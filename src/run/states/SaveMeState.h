#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: offers to go on after a crash.
class SaveMeState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
