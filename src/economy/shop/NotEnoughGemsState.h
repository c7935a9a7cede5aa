#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: tells where gems come from.
class NotEnoughGemsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
