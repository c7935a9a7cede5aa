#pragma once

#include "engine/objects/Component.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/builder/world/BuilderPerformanceSettings.h"
#include "screens/performance/PerformanceManager.h"
#include "user/progress/BuilderStateLogic.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class AchievementManager;
class BossCharacterManager;
class BossData;
class AnimationDirector;
class BuilderData;
class BuilderLogic;
class BuilderScrollController;
class BuilderUpgradeConfig;
class BuilderUpgradesConfigurationParser;
class UnlockWorldLogic;
class CharacterManager;
class EnvironmentShaderController;
class GameAudioEventManager;
class UIManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqVideoClipManager;
struct AttractionUpgradeData;
struct BuilderUpgradeData;

/// What the worlds are spawned for.
enum class BuilderMode : int { Despawned, HubPreview, Builder };

/// The way to the islands that the player restores: their progress, their prices, and the worlds themselves, which hang
/// below this object. See docs/builder.md.
class BuilderManager : public Engine::Component {
public:
    Engine::Wired<EnvironmentShaderController> environmentShaderController;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<GameAudioEventManager> gameAudioEventManager;
    Engine::Wired<BossCharacterManager> bossCharacterManager;
    Engine::Wired<const BuilderUpgradeConfig> builtInPrices;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqVideoClipManager> videoClipManager;
    Engine::Wired<AchievementManager> achievementManager;
    Engine::Wired<UIManager> uiManager;
    bool useFriendlyHierarchyNames = false; // a price tag then has its world and attraction in its name

    float curvatureDistance = 1;
    Engine::Vector3 curvatureFactor{0};
    float builderCurvatureXStrength = 1;
    float builderCurvatureZStrength = 1;
    Engine::Ref<BuilderScrollController> builderScrollController;
    Engine::Ref<BuilderData> data;
    Engine::Ref<BuilderLogic> logic;
    Engine::Ref<AnimationDirector> animationDirector;
    Engine::Ref<UnlockWorldLogic> unlockWorldLogic;
    Engine::Ref<HubBuilderBossLogic> hubBuilderBossLogic;

    BuilderManager();
    ~BuilderManager() override;

    /// Loads the progress and the prices.
    void Init();
    void OnUpdate();
    void OnLateUpdate();
    void OnCurvatureUpdate();

    // Progress.
    BuilderStateLogic& StateLogic() const;
    int CurrentWorldIndex() const { return StateLogic().CurrentWorldIndex(); }
    int SelectedWorldIndex() const { return StateLogic().SelectedWorldIndex(); }
    /// The island that home shows: the selected one, or the last one while the next waits to be unlocked.
    int WorldIndexAtHome() const;

    // The boss.
    BossData* CurrentBossData() const;
    bool IsBossFight() const { return StateLogic().IsBossFight(); }
    bool AllBossesDefeated() const { return StateLogic().AllBossesDefeated(); }
    void SpawnBossForHubPreview(HubBuilderBossLogic::IBossAnimationCRMSource* crmSource, bool forBuilder);
    void DespawnBoss();

    // Upgrades. `attraction` is an index within the current world.
    const BuilderUpgradeConfig& GetBuilderUpgradeConfig() const;
    /// The price of its next upgrade, valid until the prices change. None when it is fully built or has no price.
    const BuilderUpgradeData* NextUpgrade(int attraction) const;
    /// Whether the player can pay for it, or watch a video for it.
    bool IsAttractionUpgradable(int world, int attraction) const;
    bool IsBuilderUpgradeAvailableForPurchase() const;
    /// The caller has paid for it. It is on the disk when this returns.
    void UpgradeAttractionInCurrentWorld(int attraction);
    /// For nothing; false when all is built.
    bool UpgradeNextAttractionInCurrentWorld();
    /// The show of an upgrade that was just made.
    void StartUpgradeAnimation(int attraction, Engine::Vector3 upgradeButtonWorldPosition);
    void TryCancelUpgrade();

    // The worlds.
    BuilderMode Mode() const { return mode; }
    bool InitializedWithData() const { return initializedWithData; }
    bool BuilderVisible() const;
    void SetBuilderVisible(bool visible);
    /// Loads what spawning needs.
    void PreTrySpawn();
    void TrySpawnForHomePreview(bool isIntro);
    void TrySpawnForBuilder();
    /// False when nothing was spawned.
    bool TryDespawn(bool tryUnloadAssetsFromMemory);
    /// Gives the mode that it had, and has again.
    BuilderMode TryRespawn();
    /// Only notes the mode. False when it is the current one.
    bool TrySwitchMode(BuilderMode newMode, BuilderMode& previous);
    void TryLoadAssetsAndShowCurrentBuilderWorld();
    void ToggleShadowsOnRaccoons(bool enable);
    /// Unless forced, they stay where the device is good enough to show them behind the home screen.
    void TryDespawnRaccoons(bool force);
    void SetDeviceQualityLevel(Quality quality);

    static void Register();

private:
    void InitData();
    void SpawnWorlds();
    void SpawnFor(BuilderMode newMode);
    void SpawnBossForBuilder();
    void TrySpawnRaccoons(bool isIntro);
    void SetBuilderAudioData(int world, bool restartAmbientSfxs);

    void OnRestoreStart();
    void OnRestoreEnd() { SpawnFor(modeBeforeRestore); }
    void OnMakeBuilderVisible() { SetBuilderVisible(true); }
    void OnDeviceQualityChanged(Quality quality);
    void OnAttractionUpgradeFinish(const AttractionUpgradeData& upgrade);
    void OnBuilderScrollStart(int oldWorld, int newWorld, bool switchBuilderAudio);
    void OnBuilderScrollEnd(int oldWorld, int newWorld, bool isUnlockWorld);

    BuilderPerformanceSettings performanceSettings;
    std::unique_ptr<BuilderUpgradesConfigurationParser> builderUpgradesConfigurationParser;
    int spawnRaccoonsIn = 0; // frames; 0 when none are due
    bool initializedWithData = false;
    bool materialsAreNew = false; // the worlds that are spawned still wear those of another quality
    BuilderMode mode = BuilderMode::Despawned;
    BuilderMode modeBeforeRestore = BuilderMode::Despawned;
};

}
