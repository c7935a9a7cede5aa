#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the banner of a mission.
class EventsBannerState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
