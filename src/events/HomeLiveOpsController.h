#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class LiveOpsManager;
class VideoBoxController;
class VqGameStateManager;

/// Not built yet: dresses the hub for the event that runs.
class HomeLiveOpsController {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;

    explicit HomeLiveOpsController(LiveOpsManager&) {}
    void ApplyLiveOpsSkinToGiftBox(VideoBoxController&) {}
};

}
