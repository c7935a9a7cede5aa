#pragma once

#include "economy/boxes/BoxType.h"
#include "engine/objects/List.h"
#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct RewardItem;

struct BoxesRewardStateData {
    BoxType boxType = BoxType::None;
    Engine::List<std::shared_ptr<RewardItem>> rewards;
    Engine::Ref<BaseGameState> exitState;
    Engine::Value nextStateData;
    std::string source; // for analytics
};

/// Not built yet: opens a box.
class BoxesRewardState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
