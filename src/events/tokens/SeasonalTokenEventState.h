#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct SeasonalTokenEventData {
    bool isAutoTriggered = false; // the game has opened the screen, not the player
    std::string previousScreen;
    bool scrollToBottom = false;
};

/// Not built yet: the seasonal token event.
class SeasonalTokenEventState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
