#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the choice of hero and skin.
class CharacterSelectionState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
