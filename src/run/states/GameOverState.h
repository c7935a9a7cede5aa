#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the result of a run.
class GameOverState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
