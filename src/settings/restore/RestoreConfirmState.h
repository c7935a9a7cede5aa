#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: asks before one game replaces the other.
class RestoreConfirmState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
