#pragma once

#include "engine/objects/Component.h"
#include "hub/builder/BuilderStateModel.h"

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

/// Not built yet: what the player may do on the current island.
class BuilderStateLogic {
public:
    bool MustUnlockWorld() const { return false; }
};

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

    int CurrentWorldIndex() const { return 0; }
    int SelectedWorldIndex() const { return 0; }
    bool IsBossFight() const { return false; }
    BuilderStateLogic StateLogic() const { return {}; }
    bool IsBuilderUpgradeAvailableForPurchase() const { return false; }
    Model::BuilderState State() const { return {}; }
    void RestoreState(const Model::BuilderState&) {}

    static void Register();
};

}
