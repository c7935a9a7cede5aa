#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: tells that missions are open.
class UnlockSpecialEventsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
