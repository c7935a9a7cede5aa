#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the score event.
class ScoreEventState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
