#pragma once

#include "core/config/ConfigListeners.h"
#include "engine/registry/Value.h"

namespace Brenvik {
class ConfigDispatcher;
class TrackingManager;
}

namespace Brenvik::Velmora {

class VqEventBus;

/// The root of the partner edition. It tells when the edition has read a remote configuration, and keeps what the
/// player has done today about the store's game centre. Days are those of the local clock.
class DMVqManager : public Engine::Object, public UpdateGridConfigListener {
public:
    enum class VivoGameCenterStatus : int { NeedopenGameCenter, CanGetReward, GotReward };

    static constexpr const char* OpenVivoGameCenterDayKey = "VivoGameCenter.Open";
    static constexpr const char* CanGetRewardKey = "VivoGameCenter.CanGetReward";

    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<TrackingManager> trackingManager; // for the edition's plug-in
    std::string engineVersion;                      // for the footer of the settings; empty until `Init`

    void Init();
    void UpdateGridConfig(const Engine::Json& grid) override;
    /// Empty if the pack doesn't tell it.
    static std::string GetEngineVersion();

    VivoGameCenterStatus GetButtonStatus() const;
    /// Whether the game was opened from the game centre today.
    bool GetTodayOpenGameCenterStatus() const;
    void SetTodayOpenGameCenterStatus();
    /// Unlike its name: whether today's reward has been taken.
    bool GetTodayCanGetRewardStatus() const;
    void SetCanGetRewardStatus();

private:
    void OnVivoGameCenterCallBack(Engine::Value);
};

}
