#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class DefaultGridConfiguration;
class SeasonalTokenEventManager;
class VqBigQueryTracker;
class VqVideoClipManager;

/// Not built yet: the rewards of the wheel.
class RewardVideoManager : public Engine::Object {
public:
    void ApplyProperties(VqVideoClipManager&, SeasonalTokenEventManager&, ConfigDispatcher&, VqBigQueryTracker&,
                         ABTestManager&, DefaultGridConfiguration&) {}
    void Init() {}
    bool CanShowVideo() const { return false; }
};

}
