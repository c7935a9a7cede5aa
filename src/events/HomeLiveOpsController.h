#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class LiveOpsManager;
class VideoBoxController;
class VqGameStateManager;

/// Dresses the hub's gift box for the token event that runs.
class HomeLiveOpsController {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;

    explicit HomeLiveOpsController(LiveOpsManager& liveOps) : liveOpsManager(&liveOps) {}
    void ApplyLiveOpsSkinToGiftBox(VideoBoxController& giftBox);

private:
    Engine::Wired<LiveOpsManager> liveOpsManager;
};

}
