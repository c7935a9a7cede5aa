#pragma once

#include "economy/boxes/tables/RewardConfig.h"
#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

enum class ProbabilityInfoType : int { Boxes, Roullete };

struct ProbabilityInfoData {
    ProbabilityInfoType type = ProbabilityInfoType::Boxes;
    std::string url;                      // of the page that publishes the chances
    Engine::Ref<BaseGameState> nextState; // none: the state below
    Engine::Value nextStateData;
    Engine::List<RewardChance> chances; // of the wheel; those of the boxes are looked up
};

/// Not built yet: shows the chances of rewards.
class ProbabilityInfoState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
