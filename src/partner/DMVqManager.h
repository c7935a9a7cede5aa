#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
class TrackingManager;
}

namespace Brenvik::Velmora {

class BoxesManager;
class RewardsManager;
class VqAdManager;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;

/// Not built yet: the settings of the partner edition.
class DMVqManager : public Engine::Object {
public:
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<TrackingManager> trackingManager;
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<VqEventBus> eventBus;

    std::string engineVersion;

    void Init() {}

    enum class VivoGameCenterStatus : int { NeedopenGameCenter, CanGetReward, GotReward };
    VivoGameCenterStatus GetButtonStatus() const { return VivoGameCenterStatus::NeedopenGameCenter; }
};

}
