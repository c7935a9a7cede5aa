#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct BountyBoxesStateData {
    bool init = false; // the screen plays its entrance
    bool fromReward = false;
    Engine::Ref<BaseGameState> returnState; // where closing it leads
    Engine::Value returnStateData;
};

/// Not built yet: the player's boxes.
class BountyBoxesState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
