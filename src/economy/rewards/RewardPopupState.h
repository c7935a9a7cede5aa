#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct RewardItem;

struct RewardPopupData {
    std::shared_ptr<RewardItem> reward;
};

/// Not built yet: shows a reward.
class RewardPopupState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
