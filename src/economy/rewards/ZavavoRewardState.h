#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: shows the daily reward of one store group.
class ZavavoRewardState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
