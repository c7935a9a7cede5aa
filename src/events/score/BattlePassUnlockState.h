#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: shows what the pass has opened.
class BattlePassUnlockState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
