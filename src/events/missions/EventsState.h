#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the daily missions.
class EventsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
