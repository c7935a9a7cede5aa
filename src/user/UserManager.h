#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class AdjustmentManager;
class BuilderManager;
class CharacterManager;
class LiveOpsManager;
class UserStateRestoreHelper;
class UserStateWorker;
class VqAgeGateManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqEventingAppSession;
class VqGameCenterManager;
class VqGridManager;
class VqUserSupportManager;

/// Not built yet: the player's progress. It isn't stored.
struct LocalUser {
    int64_t highScore = 0;
    int numberOfAllRuns = 0;
    int numberOfAllHitRaccoons = 0;
};

/// Not built yet: the player's state, on disk and in the backend.
class UserManager : public Engine::Object {
public:
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<UserStateWorker> userStateWorker;
    Engine::Wired<UserStateRestoreHelper> userStateRestoreHelper;
    Engine::Wired<VqAgeGateManager> ageGateManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<BuilderManager> builderManager;
    Engine::Wired<AdjustmentManager> adjustmentManager;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<ConfigDispatcher> gridDispatcher;
    Engine::Wired<LiveOpsManager> liveOpsManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqUserSupportManager> userSupportManager;

    void Init() {}
    void SaveState([[maybe_unused]] bool sendToBackend, [[maybe_unused]] bool saveToDisk) {}
    void SendUserStateToBackend([[maybe_unused]] bool force, [[maybe_unused]] bool accountLogin) {}
    void SendNewSessionUserData() {}

    LocalUser& GetLocalUser() { return localUser; }
    void SaveStateOnGameOverExit() {}

private:
    LocalUser localUser;
};

}
