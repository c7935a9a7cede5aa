#pragma once

#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

/// What happens at a teamwork checkpoint. Listeners are called at once, inside the raising call.
struct TeamworkAnimationEvents {
    inline static Engine::CallbackList<> onTeamworkAlert;
    inline static Engine::CallbackList<> onTeamworkCheckpointExit;
    inline static Engine::CallbackList<> onTeamworkCheckpointHit;
};

}
