#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "hub/builder/world/RaccoonMode.h"
#include "screens/numbers/CleanedPlace.h"

namespace Engine {
class Material;
class MeshRenderer;
}

namespace Brenvik::Velmora {

class BuilderData;
class BuilderEffectHook;
class RaccoonBuilderController;
class RaccoonCrmAnimationsController;
struct BuilderPerformanceSettings;
struct MeshFilterRendererPair;

/// What an attraction is made of at one level, and the show of the upgrade that leaves that level.
struct AttractionLevel {
    using Transforms = Engine::List<Engine::Ref<Engine::Transform>>;
    using Renderers = Engine::List<Engine::Ref<Engine::MeshRenderer>>;

    std::string name;
    Renderers renderers;                       // several levels may share one
    Engine::List<std::string> renderersMeshes; // the paths of their meshes, in the same order
    Engine::List<Engine::Ref<RaccoonCrmAnimationsController>> raccoonCrmAnimationControllers;

    std::string upgradeAnimationPath;     // a clip for the world's root
    Renderers upgradedRenderers;          // these lose their dirt in it
    Transforms characterUpgradeCrms;      // where the heroes stand
    Transforms characterUpgradeAnimClips; // their markers
    float multiplierVfxStartTime = 0;     // seconds into the clip
    /// The last digit of each name is the number of its effect. Its first child is the marker that shows it.
    Transforms upgradeEffectsCrms;
};

/// A building that the player restores. It shows one of its levels, dirty but for what earlier upgrades have cleaned.
class AttractionController : public CleanedPlace {
public:
    using Pairs = std::vector<MeshFilterRendererPair>;

    Engine::List<AttractionLevel> levels;
    Engine::List<Engine::Ref<BuilderEffectHook>> effectHooks;

    AttractionController();
    ~AttractionController() override;

    void Init(const BuilderData& builderData, bool lockedWorld, const BuilderPerformanceSettings& settings);
    void Deinit();
    void OnUpdate();

    void SetLevel(int level);
    void SetFinalLevel() { SetLevel(levels.Count() - 1); }
    Pairs GetVisibleMeshFiltersAndRenderers() const;
    Pairs GetMeshFiltersAndRenderersForLevel(int level) const;

    /// What this upgrade cleans gets materials of its own, until its finish.
    void OnUpgradeStart(int upgradingLevel);
    void OnUpgradeFinish();

    // Raccoons.
    RaccoonBuilderController* GetRaccoon(int level, int raccoon) const; // none unless it is spawned
    void PlayRaccoonsAnimations(RaccoonMode mode, int level);
    /// Those whom the new level doesn't have go.
    void HandleRaccoonsAnimationsOnUpgrade(int newLevel);
    void SetRaccoonsShadowVisible(bool visible, int level);

    // Materials.
    Engine::Colour DirtColor() const override;
    float DirtContrast() const override;
    void SetDirtParametersToUpgradeMaterials(float alpha, float contrast) override;
    void SetShineParametersToUpgradeMaterials(int level, Engine::Colour colour) override;
    /// These two change materials that all worlds share.
    void SetShineParametersToAttractionMaterials(int level, Engine::Colour colour);
    void SetReflectionParametersToAttractionMaterials(int level, Engine::Colour colour, Engine::Vector4 tilingOffset);

    static void Register();

private:
    bool IsCleanedBefore(int level, const Engine::Ref<Engine::MeshRenderer>& renderer) const;

    Engine::Wired<const BuilderData> data;
    int shownLevel = -1;
    std::vector<std::unique_ptr<Engine::Material>> upgradeMaterials;
};

}
