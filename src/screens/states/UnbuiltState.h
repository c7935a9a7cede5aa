#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Stands in for a state whose class is not built yet, and refuses to be entered.
class UnbuiltState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;
    bool CanBeEntered() const final;
};

}
