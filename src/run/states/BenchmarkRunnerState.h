#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: measures the device with a run behind the splash screen.
class BenchmarkRunnerState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
