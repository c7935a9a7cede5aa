/*
 * Shows a building at one of its levels and works out which of its parts are clean. Init comes
 * first, since it stores the material source that later calls read and hides the parts; SetLevel
 * then shows a level and remembers it for OnUpdate and for the query of visible meshes. During an
 * upgrade, OnUpgradeStart gives the parts being cleaned private copies of their materials, and the
 * setters for upgrade materials write to those copies until OnUpgradeFinish frees them.
 */
#include "hub/builder/world/AttractionController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/world/AnimationsHelper.h"
#include "hub/builder/world/BuilderEffectHook.h"
#include "hub/builder/world/BuilderHelper.h"
#include "hub/builder/world/CombinedMeshHolder.h"
#include "hub/builder/world/RaccoonBuilderController.h"
#include "hub/builder/world/RaccoonCrmAnimationsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Defined here because the header only declares Material, and destroying the list of owned copies
// needs the whole type.
AttractionController::AttractionController() = default;
AttractionController::~AttractionController() = default;

void AttractionController::Init(const BuilderData& builderData, bool lockedWorld,
                                const BuilderPerformanceSettings& settings) {
    data = &builderData;
    for (const auto& hook : effectHooks) hook->Init(lockedWorld, settings);
    for (const AttractionLevel& level : levels) {
        for (const auto& worker : level.raccoonCrmAnimationControllers) worker->Init(builderData, settings);
        for (const auto& renderer : level.renderers) {
            renderer->SetSharedMaterial(data->GetMaterialForNodeName(renderer->Name(), false));
            renderer->SetShown(false);
        }
    }
}

void AttractionController::Deinit() {
    for (const auto& hook : effectHooks) hook->Deinit();
}

void AttractionController::OnUpdate() {
    // Stays -1 until the first SetLevel, and would be a bad index.
    if (shownLevel < 0) return;
    const AttractionLevel& level = levels[shownLevel];
    // An anchor follows the y scale of its first child, rounded: 0.8 shows it and 0.3 hides it.
    // One without children keeps its state.
    for (const auto& anchor : level.upgradeEffectsCrms)
        if (anchor->ChildCount() > 0)
            anchor->GetObject().SetActive(AnimationsHelper::GetAnimClipData(&anchor->Child(0)).isVisible);
    for (const auto& worker : level.raccoonCrmAnimationControllers) worker->OnUpdate();
}

// Levels

bool AttractionController::IsCleanedBefore(int level, const Ref<MeshRenderer>& renderer) const {
    // The level itself is left out, as its own list is cleaned only by the upgrade that leaves it.
    // For level 2 the lists of levels 0 and 1 count; for level 0 the answer is false.
    for (int earlier = 0; earlier < level; ++earlier)
        if (levels[earlier].upgradedRenderers.Contains(renderer)) return true;
    return false;
}

void AttractionController::SetLevel(int level) {
    // Hiding is a pass of its own: levels may share a renderer, and hiding it after the new level
    // had shown it would lose it.
    for (const AttractionLevel& any : levels)
        for (const auto& renderer : any.renderers) renderer->SetShown(false);
    for (const auto& renderer : levels[level].renderers) {
        // The last level is clean whatever the lists say. With four levels, that is level 3.
        const bool isClean = level == levels.Count() - 1 || IsCleanedBefore(level, renderer);
        renderer->SetSharedMaterial(data->GetMaterialForNodeName(renderer->Name(), isClean));
        renderer->SetShown(true);
    }
    for (const auto& hook : effectHooks) hook->SpawnEffectForLevel(level);
    shownLevel = level;
}

AttractionController::Pairs AttractionController::GetVisibleMeshFiltersAndRenderers() const {
    return shownLevel < 0 ? Pairs() : GetMeshFiltersAndRenderersForLevel(shownLevel);
}

AttractionController::Pairs AttractionController::GetMeshFiltersAndRenderersForLevel(int index) const {
    const AttractionLevel& level = levels[index];
    Pairs pairs;
    // The pairs point into the level's own strings, so they hold only while its lists stay
    // unchanged. There must be a mesh path for each renderer.
    for (int i = 0; i < level.renderers.Count(); ++i) pairs.push_back({level.renderers[i], &level.renderersMeshes[i]});
    return pairs;
}

void AttractionController::OnUpgradeStart(int upgradingLevel) {
    for (const auto& renderer : levels[upgradingLevel].upgradedRenderers) {
        // The copy below is made from the dirty material, so a part cleaned earlier would turn
        // dirty again without this.
        if (IsCleanedBefore(upgradingLevel, renderer)) continue;
        // The reference outlives growth of the vector, which moves the owning pointers and not the
        // materials.
        Material& own = *upgradeMaterials.emplace_back(data->GetMaterialForNodeName(renderer->Name(), false)->Copy());
        BuilderHelper::SetBuilderCurvedTriplanarMaterialKeywordsEnabled(own, true);
        renderer->SetSharedMaterial(&own);
    }
    for (const auto& hook : effectHooks) hook->OnUpgradeStart(upgradingLevel);
}

// Puts no shared materials back on the renderers. SetLevel does that for the parts of the level it
// shows.
void AttractionController::OnUpgradeFinish() { upgradeMaterials.clear(); }

// Raccoons

RaccoonBuilderController* AttractionController::GetRaccoon(int level, int raccoon) const {
    return levels[level].raccoonCrmAnimationControllers[raccoon]->RaccoonInstance();
}

void AttractionController::PlayRaccoonsAnimations(RaccoonMode mode, int level) {
    for (const auto& worker : levels[level].raccoonCrmAnimationControllers) {
        // The intro mode plays just the flagged workers and stops the others; a mode that is
        // neither of these two stops them all.
        if (mode == RaccoonMode::Spawn || (mode == RaccoonMode::SpawnForIntroOnLow && worker->showInIntroOnAllSettings))
            worker->TryPlay();
        else
            worker->TryStop();
    }
}

void AttractionController::HandleRaccoonsAnimationsOnUpgrade(int newLevel) {
    // Needs a level of at least 1, as it looks at the one before. A worker listed in both levels
    // is not stopped and goes on undisturbed.
    for (const auto& worker : levels[newLevel - 1].raccoonCrmAnimationControllers)
        if (!levels[newLevel].raccoonCrmAnimationControllers.Contains(worker)) worker->TryStop();
}

void AttractionController::SetRaccoonsShadowVisible(bool visible, int level) {
    // A worker without a spawned raccoon gives null and is passed over.
    for (const auto& worker : levels[level].raccoonCrmAnimationControllers)
        if (RaccoonBuilderController* raccoon = worker->RaccoonInstance()) raccoon->ToggleShadow(visible);
}

// Materials

Colour AttractionController::DirtColor() const {
    Colour colour;
    float contrast = 0;
    data->GetDirtValuesFromBuilderMaterial(colour, contrast);
    return colour;
}

float AttractionController::DirtContrast() const {
    Colour colour;
    float contrast = 0;
    data->GetDirtValuesFromBuilderMaterial(colour, contrast);
    return contrast;
}

void AttractionController::SetDirtParametersToUpgradeMaterials(float alpha, float contrast) {
    // Does nothing outside an upgrade, when there are no copies.
    for (const auto& material : upgradeMaterials) BuilderHelper::TrySetDirtValuesToMaterial(*material, alpha, contrast);
}

// The level isn't needed, since the copies belong to the upgrade that is running.
void AttractionController::SetShineParametersToUpgradeMaterials(int, Colour colour) {
    for (const auto& material : upgradeMaterials) BuilderHelper::SetShineValuesToMaterial(*material, colour);
}

void AttractionController::SetShineParametersToAttractionMaterials(int level, Colour colour) {
    for (const auto& renderer : levels[level].renderers)
        BuilderHelper::SetShineValuesToMaterial(*data->GetMaterialForNodeName(renderer->Name(), false), colour);
}

void AttractionController::SetReflectionParametersToAttractionMaterials(int level, Colour colour,
                                                                        Vector4 tilingOffset) {
    // Takes the material that the renderer wears now, which during an upgrade may be one of the
    // copies.
    for (const auto& renderer : levels[level].renderers)
        BuilderHelper::SetReflectionValuesToMaterial(*renderer->SharedMaterial(), colour, tilingOffset);
}

void AttractionController::Register() {
    using Level = AttractionLevel;
    RecordClass<Level>("AttractionLevel")
        .Field("Name", &Level::name)
        .Field("Renderers", &Level::renderers)
        .Field("RenderersMeshes", &Level::renderersMeshes)
        .Field("RaccoonCrmAnimationControllers", &Level::raccoonCrmAnimationControllers)
        .Field("UpgradeAnimationPath", &Level::upgradeAnimationPath)
        .Field("UpgradedRenderers", &Level::upgradedRenderers)
        .Field("CharacterUpgradeCrms", &Level::characterUpgradeCrms)
        .Field("CharacterUpgradeAnimClips", &Level::characterUpgradeAnimClips)
        .Field("MultiplierVfxStartTime", &Level::multiplierVfxStartTime)
        .Field("UpgradeEffectsCrms", &Level::upgradeEffectsCrms);
    Class<AttractionController, Component>("AttractionController")
        .Field("Levels", &AttractionController::levels)
        .Field("EffectHooks", &AttractionController::effectHooks);
}

}
