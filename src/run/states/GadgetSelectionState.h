#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the choice of a gadget during a run.
class GadgetSelectionState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
