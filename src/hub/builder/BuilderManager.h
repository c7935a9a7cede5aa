#pragma once

#include "engine/objects/Component.h"
#include "hub/builder/BuilderStateLogic.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class AchievementManager;
class BossCharacterManager;
class BossData;
class BuilderData;
class CharacterManager;
class DefaultGridConfiguration;
class EnvironmentShaderController;
class GameAudioEventManager;
class UIManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqVideoClipManager;

/// The islands that the player restores. It keeps the progress; not built yet: the islands themselves and their prices.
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

    Engine::Ref<BuilderData> data;

    /// Loads the progress.
    void Init();
    void OnUpdate() {}
    void OnLateUpdate() {}

    BuilderStateLogic& StateLogic() { return stateLogic; }
    int CurrentWorldIndex() const { return stateLogic.State().currentWorldIndex; }
    int SelectedWorldIndex() const { return stateLogic.State().selectedWorldIndex; }
    bool IsBuilderUpgradeAvailableForPurchase() const { return false; }

    BossData* CurrentBossData() const;
    bool IsBossFightAvailable() const;
    /// Whether the next run leads to the boss.
    bool IsBossFight() const { return stateLogic.IsAllAttractionsFullyBuild() && IsBossFightAvailable(); }
    bool AllBossesDefeated() const;

    /// Replaces the whole progress.
    void RestoreState(const Model::BuilderState& backendState);

    static void Register();

private:
    BuilderStateLogic stateLogic;
};

}
