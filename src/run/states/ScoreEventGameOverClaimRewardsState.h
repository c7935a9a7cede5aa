#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: tells after a run that rewards of the score event wait.
class ScoreEventGameOverClaimRewardsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
