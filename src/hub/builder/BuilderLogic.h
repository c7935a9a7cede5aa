#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "user/progress/BuilderStateLogic.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class BuilderCloudsController;
class BuilderData;
class BuilderScrollController;
class WorldController;
struct BuilderPerformanceSettings;
enum class RaccoonMode : int;

/// Owns the progress and the spawned worlds, and shows each world as far as it is built. A world's meshes are set up
/// when it first comes into view.
class BuilderLogic : public Engine::Component {
public:
    Engine::Ref<BuilderScrollController> worldsPlacholder;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> shipMoveSequence;

    BuilderStateLogic stateLogic;
    Engine::List<Engine::Ref<WorldController>> worldInstances; // by world; none while despawned

    /// Loads the progress.
    void InitWithMetaData(BuilderData& builderData);
    /// The settings have to outlive this.
    void SetPerformanceSettings(const BuilderPerformanceSettings& settings);
    void OnUpdate();

    void SpawnEnvironmentAndWorlds();
    void Despawn();
    const std::string& GetWorldName(int world) const;
    void SetFrontalCloudsVisible(bool visible);
    /// The clouds rush by, as if the ship sailed.
    void PlayMoveShipSequence(bool nextWorld);

    /// Sets up that world and the one behind it.
    void TryLoadAssetsAndSetupVisibleWorlds(bool allBossesDefeated, int world);
    /// Shows that world and the one behind it, and hides all others.
    void SetWorldsVisibility(int world);
    /// Sets it up first, if it is to be shown.
    void SetWorldVisible(int world, bool visible, bool allBossesDefeated);
    int CurrentWorldIndexVisible() const { return currentWorldIndexVisible; } // -1 for none

    // The progress already has the new level.
    void OnUpgradeStart(WorldController& world, int attraction);
    void OnUpgradeFinish(int world, int attraction);
    void SetCurrentStateForOneAttraction(int world, int attraction);

    // In the current world.
    void PlayAllRaccoonsAnimations(RaccoonMode mode);
    void ToggleVisibilityOfRaccoonsShadow(bool visible);

    static void Register();

private:
    void SpawnEnvironment();
    void TryLoadAndSetupWorldAssets(int world, bool allBossesDefeated);
    void LoadAndSetupWorldAssets(int world, bool allBossesDefeated);
    const std::vector<int>& Levels() const { return stateLogic.State().currentAttractionLevels; }
    int CurrentWorldIndex() const { return stateLogic.State().currentWorldIndex; }
    WorldController& CurrentWorld() const;

    Engine::Wired<BuilderData> data;
    Engine::Wired<const BuilderPerformanceSettings> performanceSettings;
    Engine::Ref<BuilderCloudsController> horizonInstance;
    Engine::Ref<BuilderCloudsController> frontalCloudsInstance;
    Engine::Ref<BuilderCloudsController> endingCloudsInstance;
    Engine::List<int> loadedWorlds;
    int currentWorldIndexVisible = -1;
};

}
