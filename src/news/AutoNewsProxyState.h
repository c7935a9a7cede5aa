#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: news that open by themselves.
class AutoNewsProxyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
    int autoNewsShowInSession = -1; // the last session in which they did
};

}
