#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: shows a reward.
class RewardPopupState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
