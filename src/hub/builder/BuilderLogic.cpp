/*
 * Spawns the row of worlds and the clouds around them, sets each world up to match the progress,
 * and takes everything down again. InitWithMetaData must have supplied the data, and
 * SetPerformanceSettings the settings, before SpawnEnvironmentAndWorlds, which reads both.
 * Spawning creates all worlds at once, but their levels and combined meshes wait until a world is
 * first asked for; loadedWorlds notes which are done. One index means the same world in the
 * prefabs, worldInstances, loadedWorlds and the progress, so these have to keep the same order.
 */
#include "hub/builder/BuilderLogic.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderCloudsController.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/BuilderPerformanceSettings.h"
#include "hub/builder/world/WorldController.h"
#include "run/setpieces/boss/BossData.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// It must not act or show in the rest of the frame, in which a run may begin or its successor be spawned.
static void RemoveFromScene(Component* component) {
    // Despawn passes on whatever its members hold, which is null for clouds that were not spawned
    // or are already gone.
    if (!component) return;
    component->GetObject().SetActive(false);
    Destroy(&component->GetObject());
}

void BuilderLogic::InitWithMetaData(BuilderData& builderData) {
    data = &builderData;
    // The position of an entry is its world index, and within attractionLevelsCount the position
    // is the attraction index. Both loops therefore run in order and skip nothing.
    std::vector<BuilderStateLogic::WorldMetaData> worlds(builderData.WorldsCountMetaData());
    for (int world = 0; world < std::ssize(worlds); ++world) {
        for (int attraction = 0; attraction < builderData.GetAttractionsCountFromMetaData(world); ++attraction)
            worlds[world].attractionLevelsCount.push_back(builderData.GetAttractionData(world, attraction).levelsCount);
        const BossData* boss = builderData.TryGetBossDataForWorld(world);
        worlds[world].hasBossFight = boss && boss->HasBossFight();
    }
    stateLogic.InitWithMetaData(std::move(worlds));
}

void BuilderLogic::SetPerformanceSettings(const BuilderPerformanceSettings& settings) {
    performanceSettings = &settings;
    // Before the first spawn and after a despawn these are null, and the call just stores the
    // pointer.
    for (const auto& clouds : {horizonInstance, frontalCloudsInstance, endingCloudsInstance})
        if (clouds) clouds->SetBuilderPerformanceSettings(settings);
}

void BuilderLogic::OnUpdate() {
    for (const auto& world : worldInstances) world->OnUpdate();
}

// Needs spawned worlds. The raccoon methods further down check for an empty list before they come
// here.
WorldController& BuilderLogic::CurrentWorld() const { return *worldInstances[CurrentWorldIndex()]; }

const std::string& BuilderLogic::GetWorldName(int world) const { return data->WorldPrefabs()[world]->Name(); }

// Spawning

void BuilderLogic::SpawnEnvironmentAndWorlds() {
    const int current = CurrentWorldIndex();
    for (const auto& prefab : data->WorldPrefabs()) {
        const int index = worldInstances.Count();
        WorldController& world = Instantiate(*prefab, &worldsPlacholder->GetTransform());
        // The worlds stand in a line along z: with a scroll distance of 50, world 3 would be at z
        // 150. The index is the count from before this world is added.
        world.GetTransform().SetLocalPosition({0, 0, worldsPlacholder->scrollDistance * static_cast<float>(index)});
        worldInstances.emplace_back(&world);
        world.Init(*data, index > current, *performanceSettings);

        // With the current index at 2 and that world still to be unlocked, 0 and 1 are open while
        // 2 and those after it keep their clouds. Once it is unlocked, 2 is open too.
        const bool isOpen = index < current || (index == current && !stateLogic.MustUnlockWorld());
        if (isOpen)
            world.HideLockedClouds();
        else if (performanceSettings->lockedWorldCloudsAnimated)
            world.RunWorldLockedCloudsClip();
    }
    SpawnEnvironment();
    // Each spawn makes a new clouds object, so the sequence has to be given its actor again.
    shipMoveSequence->SetActorParameter("Clouds", &frontalCloudsInstance->GetObject());
}

void BuilderLogic::SpawnEnvironment() {
    // The ending clouds hang on the last world and so move with it. This needs at least one world,
    // which is why the worlds are spawned first.
    Transform* lastIsland = worldInstances[worldInstances.Count() - 1]->staticTransform;
    horizonInstance = &Instantiate(*data->horizonPrefab, &GetTransform());
    frontalCloudsInstance = &Instantiate(*data->frontalCloudsPrefab, &GetTransform());
    endingCloudsInstance = &Instantiate(*data->endingCloudsPrefab, lastIsland);
    // The settings are the same as before; the call is repeated to hand them to the three new
    // clouds.
    SetPerformanceSettings(*performanceSettings);
}

void BuilderLogic::Despawn() {
    // Stopped first, because the sequence acts on the frontal clouds that are removed below.
    shipMoveSequence->Stop();
    RemoveFromScene(std::exchange(horizonInstance, nullptr));
    RemoveFromScene(std::exchange(frontalCloudsInstance, nullptr));
    RemoveFromScene(std::exchange(endingCloudsInstance, nullptr));
    while (!worldInstances.empty()) {
        WorldController& world = *worldInstances.back();
        worldInstances.pop_back();
        world.Deinit();
        RemoveFromScene(&world);
    }
    // The next spawn brings blank worlds. If these notes stayed, TryLoadAndSetupWorldAssets would
    // take them for finished, and SetWorldsVisibility would return early for the same world.
    loadedWorlds.clear();
    currentWorldIndexVisible = -1;
}

void BuilderLogic::SetFrontalCloudsVisible(bool visible) { frontalCloudsInstance->SetVisible(visible); }

void BuilderLogic::PlayMoveShipSequence(bool nextWorld) {
    shipMoveSequence->SetBoolParameter("NextWorld", nextWorld);
    shipMoveSequence->Play("Start", false);
}

// What is shown

void BuilderLogic::TryLoadAssetsAndSetupVisibleWorlds(bool allBossesDefeated, int world) {
    TryLoadAndSetupWorldAssets(world, allBossesDefeated);
    // The last world has none behind it.
    if (world + 1 < worldInstances.Count()) TryLoadAndSetupWorldAssets(world + 1, allBossesDefeated);
}

void BuilderLogic::TryLoadAndSetupWorldAssets(int world, bool allBossesDefeated) {
    if (loadedWorlds.Contains(world)) return;
    LoadAndSetupWorldAssets(world, allBossesDefeated);
    loadedWorlds.push_back(world);
}

void BuilderLogic::LoadAndSetupWorldAssets(int index, bool allBossesDefeated) {
    WorldController& world = *worldInstances[index];
    const auto showLockedClouds = [&] {
        if (world.lockedCloudsController) world.lockedCloudsController->LoadAndShowCloudsMeshes();
    };
    // With the current index at 2, world 1 is shown finished, 2 with the levels of the progress,
    // and 3 in its initial state behind its clouds. Once all bosses are defeated, every world
    // takes the first branch, the current one included.
    if (index < CurrentWorldIndex() || allBossesDefeated) {
        world.SetFinalAttractionLevels();
        world.CombineMeshesPerWorld(index, true);
        world.SpawnFulyBuiltWorldIdleEffects();
    } else if (index == CurrentWorldIndex()) {
        world.SetAttractionLevels(Levels());
        if (stateLogic.MustUnlockWorld()) showLockedClouds();
        // Combined by attraction and not as a whole world, since OnUpgradeStart later takes a
        // single attraction apart.
        world.CombineMeshesPerAttraction(-1);
    } else {
        world.SetInitialAttractionLevels();
        showLockedClouds();
        world.CombineMeshesPerWorld(index, false);
    }
}

void BuilderLogic::SetWorldsVisibility(int world) {
    if (world == currentWorldIndexVisible) return;
    for (int index = 0; index < worldInstances.Count(); ++index)
        worldInstances[index]->SetWorldVisibility(index == world || index == world + 1);
    currentWorldIndexVisible = world;
}

void BuilderLogic::SetWorldVisible(int world, bool visible, bool allBossesDefeated) {
    // Hiding a world that isn't set up yet would load its assets for nothing.
    if (!visible && !loadedWorlds.Contains(world)) return;
    TryLoadAndSetupWorldAssets(world, allBossesDefeated);
    worldInstances[world]->SetWorldVisibility(visible);
}

// Upgrades and raccoons

void BuilderLogic::OnUpgradeStart(WorldController& world, int attraction) {
    world.DecombineMeshesForAttractionAndShowUpgradeMeshes(attraction, stateLogic.GetAttractionLevelIndex(attraction));
    world.OnUpgradeStart(attraction, Levels());
}

void BuilderLogic::OnUpgradeFinish(int world, int attraction) {
    worldInstances[world]->OnUpgradeFinish(attraction);
    CurrentWorld().HandleRaccoonsAnimationsOnUpgrade(attraction, stateLogic.GetAttractionLevelIndex(attraction));
}

void BuilderLogic::SetCurrentStateForOneAttraction(int world, int attraction) {
    // The levels are set before combining, so that the combined mesh is made from the new state.
    worldInstances[world]->SetAttractionLevels(Levels());
    worldInstances[world]->CombineMeshesPerAttraction(attraction);
}

void BuilderLogic::PlayAllRaccoonsAnimations(RaccoonMode mode) {
    if (!worldInstances.empty()) CurrentWorld().PlayAllRaccoonsAnimations(mode, Levels());
}

void BuilderLogic::ToggleVisibilityOfRaccoonsShadow(bool visible) {
    if (worldInstances.empty()) return;
    const auto& attractions = CurrentWorld().attractions;
    // The position in the list is also the index under which the progress keeps the level.
    for (int index = 0; index < attractions.Count(); ++index)
        attractions[index]->SetRaccoonsShadowVisible(visible, stateLogic.GetAttractionLevelIndex(index));
}

void BuilderLogic::Register() {
    Class<BuilderLogic, Component>("BuilderLogic")
        .Field("WorldsPlacholder", &BuilderLogic::worldsPlacholder)
        .Field("ShipMoveSequence", &BuilderLogic::shipMoveSequence)
        .Uses({"Start", "Clouds", "NextWorld"});
}

}
