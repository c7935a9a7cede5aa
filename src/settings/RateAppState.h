#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: asks for a rating in the store.
class RateAppState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool TryOpen([[maybe_unused]] const std::string& previousStateName) { return false; }
    bool triggerClose = false; // the phone's own dialog is open
};

}
