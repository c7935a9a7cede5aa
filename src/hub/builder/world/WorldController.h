#pragma once

#include "engine/objects/List.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/builder/world/RaccoonMode.h"

namespace Engine {
class ClipPlayer;
class Material;
class MeshRenderer;
}

namespace Brenvik::Velmora {

class AttractionController;
class BuilderCloudsController;
class BuilderData;
class BuilderEffectHook;
class CombinedMeshHolder;
struct BuilderPerformanceSettings;
struct MeshFilterRendererPair;

/// One island. Its attractions are authored as many small meshes, which it draws merged, one mesh for each material:
/// by attraction in the current world, so that one can be taken apart for its upgrade, and all together in the others.
/// Those of a whole world are kept in files. `levels` has one entry for each attraction.
class WorldController : public Engine::Component, public HubBuilderBossLogic::IBossAnimationCRMSource {
public:
    Engine::Ref<Engine::Transform> staticTransform;
    Engine::List<Engine::Ref<AttractionController>> attractions;
    Engine::Ref<BuilderCloudsController> lockedCloudsController; // may be none
    Engine::Ref<Engine::ClipPlayer> animation;                   // plays the clips of clouds and upgrades
    std::string lockedCloudsLoopAnimationPath;
    std::string lockedCloudsMoveAwayAnimationPath;
    Engine::List<Engine::Ref<Engine::Transform>> bossFarAnimationCRMDatas;
    Engine::Ref<Engine::ClipPlayer> bossDisappearOnUpgradeAnimation; // takes a fly-by out of an upgrade's show
    std::string bossDisappearOnUpgradeClipPath, bossDisappearOnUpgradeFinishClipPath;
    Engine::List<Engine::Ref<BuilderEffectHook>> fullyBuiltWorldEffectHooks;

    void Init(const BuilderData& builderData, bool lockedWorld, const BuilderPerformanceSettings& settings);
    void Deinit();
    void OnUpdate();
    void SetWorldVisibility(bool visible);

    void SetInitialAttractionLevels();
    void SetFinalAttractionLevels();
    void SetAttractionLevels(const std::vector<int>& levels);
    void SpawnFulyBuiltWorldIdleEffects();

    /// -1 for all attractions.
    void CombineMeshesPerAttraction(int specificAttraction);
    void CombineMeshesPerWorld(int worldIndex, bool fullyBuild);
    /// Shows the pieces of its level and of the next one apart, until it is combined again.
    void DecombineMeshesForAttractionAndShowUpgradeMeshes(int attraction, int nextLevel);

    // The levels are those after the upgrade.
    void OnUpgradeStart(int attraction, const std::vector<int>& levels);
    void OnUpgradeFinish(int attraction);
    void PlayAllRaccoonsAnimations(RaccoonMode mode, const std::vector<int>& levels);
    void HandleRaccoonsAnimationsOnUpgrade(int attraction, int level);

    void HideLockedClouds();
    void RunWorldLockedCloudsClip();
    /// They are hidden when it ends.
    void RunWorldUnlockCloudsClip();

    /// Logs an error and gives the root when there is no such anchor.
    Engine::Transform* GetFarAnimationCRM(int farIndex) override;
    Engine::Transform* GetRoot() override { return &GetTransform(); }

    static void Register();

private:
    using Sources = std::vector<MeshFilterRendererPair>;
    using Holders = std::vector<Engine::Ref<CombinedMeshHolder>>;

    static CombinedMeshHolder& HolderFor(Engine::Material& material, Holders& holders, Engine::Transform& parent);
    void PlayBossCrmClip(const std::string& path);
    void ReleaseLooseMeshes();

    Engine::Wired<const BuilderData> data;
    Holders worldHolders;
    std::vector<Holders> attractionHolders;
    std::vector<std::pair<Engine::Ref<Engine::MeshRenderer>, std::string>> looseMeshes; // loaded for an upgrade
    float cloudsTimeLeft = 0;                                                           // while they move away
};

}
