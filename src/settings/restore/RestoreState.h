#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: offers a game that the backend has stored.
class RestoreState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
