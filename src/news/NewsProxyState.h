#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the pages of news that the player opened.
class NewsProxyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
