#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: asks for consent to data that adverts use.
class GDPRState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    bool CanOpen() const { return false; }
    bool TryOpen() { return false; }
};

}
