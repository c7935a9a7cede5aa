#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the page on the safety of children.
class ChildSafeState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
