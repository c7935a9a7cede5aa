#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: a rewarded video.
class VideoState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
