#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the seasonal token event.
class SeasonalTokenEventState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
