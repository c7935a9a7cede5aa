#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: explains the missions.
class EventsInfoState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
