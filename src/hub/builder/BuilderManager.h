#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class AchievementManager;
class BossCharacterManager;
class CharacterManager;
class DefaultGridConfiguration;
class EnvironmentShaderController;
class GameAudioEventManager;
class UIManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqVideoClipManager;

/// Not built yet: the islands that the player restores.
class BuilderManager : public Engine::Component {
public:
    Engine::Wired<EnvironmentShaderController> environmentShaderController;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<GameAudioEventManager> gameAudioEventManager;
    Engine::Wired<BossCharacterManager> bossCharacterManager;
    Engine::Wired<DefaultGridConfiguration> defaultGridConfiguration;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqVideoClipManager> videoClipManager;
    Engine::Wired<AchievementManager> achievementManager;
    Engine::Wired<UIManager> uiManager;

    void Init() {}
    void OnUpdate() {}
    void OnLateUpdate() {}

    static void Register();
};

}
