#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: shows the missions of a new day.
class NewSpecialEventsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
