#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the pause of a run.
class GiveUpState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
