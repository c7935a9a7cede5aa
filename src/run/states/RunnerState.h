#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: a run.
class RunnerState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;

    void TryToEndRun() {}
};

}
