#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class AchievementManager;
class CameraFollowPlayer;
class DefaultGridConfiguration;
class LiveOpsManager;
class UserManager;
class VqBigQueryTracker;
class VqGridManager;

/// Not built yet: the roster of heroes and their skins.
class CharacterManager : public Engine::Component {
public:
    void ApplyProperties(VqBigQueryTracker&, AchievementManager&, VqGridManager&, DefaultGridConfiguration&,
                         ConfigDispatcher&, LiveOpsManager&, CameraFollowPlayer&, UserManager&) {}
    void Init() {}
    void OnLateUpdate() {}

    static void Register();
};

}
