#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the daily gift of skin parts.
class DMSkinPartDailyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
