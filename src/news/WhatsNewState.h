#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: tells what a new version brings.
class WhatsNewState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    void Init() {}
    bool TryOpen() { return false; }
};

}
