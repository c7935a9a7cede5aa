#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: shows the chances of rewards.
class ProbabilityInfoState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
