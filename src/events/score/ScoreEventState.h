#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct ScoreEventData {
    bool isAutoTriggered = false; // the game has opened the screen, not the player
    std::string previousScreen;
};

/// Not built yet: the score event.
class ScoreEventState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
