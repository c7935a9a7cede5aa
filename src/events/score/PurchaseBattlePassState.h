#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: sells the pass of the score event.
class PurchaseBattlePassState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
