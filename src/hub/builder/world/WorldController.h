#pragma once

#include "engine/objects/List.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/builder/world/RaccoonMode.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class AttractionController;
class BuilderCloudsController;
class BuilderData;
struct BuilderPerformanceSettings;

/// Not built yet: one island with its attractions.
class WorldController : public Engine::Component, public HubBuilderBossLogic::IBossAnimationCRMSource {
public:
    Engine::Ref<Engine::Transform> staticTransform;
    Engine::List<Engine::Ref<AttractionController>> attractions;
    Engine::Ref<BuilderCloudsController> lockedCloudsController;
    Engine::Ref<Engine::ClipPlayer> animation;

    void Init(BuilderData&, bool /*lockedWorld*/, bool /*isCurrentWorld*/, const BuilderPerformanceSettings&) {}
    void Deinit() {}
    void OnUpdate() {}
    void SetInitialAttractionLevels() {}
    void SetFinalAttractionLevels() {}
    void SetAttractionLevels(const std::vector<int>&) {}
    void CombineMeshesPerAttraction(int /*world*/, int /*attraction*/) {}
    void CombineMeshesPerWorld(int /*world*/, bool /*fullyBuild*/, bool /*onlyCombineClouds*/) {}
    void DecombineMeshesForAttractionAndShowUpgradeMeshes(int /*attraction*/, int /*nextLevel*/) {}
    void OnUpgradeStart(int /*attraction*/, const std::vector<int>&) {}
    void OnUpgradeFinish(int /*attraction*/, const std::vector<int>&) {}
    void PlayAllRaccoonsAnimations(RaccoonMode, const std::vector<int>&) {}
    void HandleRaccoonsAnimationsOnUpgrade(int /*attraction*/, int /*level*/) {}
    void SetWorldVisibility(bool) {}
    void HideLockedClouds() {}
    void RunWorldLockedCloudsClip() {}
    void RunWorldUnlockCloudsClip() {}
    void SpawnFulyBuiltWorldIdleEffects(const BuilderPerformanceSettings&) {}
    Engine::Transform* GetFarAnimationCRM(int) override { return nullptr; }
    Engine::Transform* GetRoot() override { return &GetTransform(); }
};

}
