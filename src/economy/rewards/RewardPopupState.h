#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct RewardItem;

struct RewardPopupData {
    std::shared_ptr<RewardItem> reward;
    Engine::Ref<BaseGameState> nextState; // none: the state below
    Engine::Value data;                   // for the next state
};

/// Not built yet: shows a reward.
class RewardPopupState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
