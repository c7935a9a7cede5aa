/*
 * Drives one world of the builder: the levels of its attractions, the merging of their meshes, the
 * show of an upgrade and the clouds over a locked world. Init comes first, since it sizes the
 * holder lists that merging indexes. Merging groups the visible pieces by material and gives each
 * group a holder, under its attraction or under the world. Just the merge of a whole world goes
 * through files, guarded by a stamp of its sources. For an upgrade one attraction is taken apart
 * into loose meshes, which stay until the next merge by attraction or Deinit.
 */
#include "hub/builder/world/WorldController.h"

#include <set>

#include "core/logging/KvLog.h"
#include "core/util/ResourcesCache.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderCloudsController.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/BuilderEffectHook.h"
#include "hub/builder/world/CombinedMeshHolder.h"
#include "hub/builder/world/MeshCachingUtils.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Pieces that can go into one mesh because they share a material. Materials are compared by
// address, not by name.
struct MergeGroup {
    Material* material;
    std::vector<MeshFilterRendererPair> sources;
};

void AddByMaterial(const AttractionController& attraction, std::vector<MergeGroup>& groups) {
    for (const MeshFilterRendererPair& source : attraction.GetVisibleMeshFiltersAndRenderers()) {
        Material* material = source.renderer->SharedMaterial();
        auto group = std::ranges::find(groups, material, &MergeGroup::material);
        // New groups go at the end, so the order is that in which the materials are first met. The
        // stamp depends on this order.
        if (group == groups.end()) group = groups.insert(group, {material, {}});
        group->sources.push_back(source);
    }
}

/// Changes with the sources' names, places and materials, and with the models that hold them.
uint64_t StampOf(const std::vector<MergeGroup>& groups) {
    using MeshCachingUtils::Digest;
    // Each digest is the seed of the next, so a change in the order of groups or sources changes
    // the stamp as well.
    uint64_t stamp = 0;
    std::set<std::string> models;
    for (const MergeGroup& group : groups) {
        stamp = Digest(group.material->Name(), stamp);
        for (const MeshFilterRendererPair& source : group.sources) {
            const Transform& node = source.renderer->GetTransform();
            const Matrix place = Place(node.LocalPosition(), node.LocalRotation(), node.LocalScale());
            stamp = Digest(*source.meshPath, stamp);
            stamp = Digest({reinterpret_cast<const char*>(&place), sizeof(place)}, stamp);
            // Many pieces come from one model, so the set makes each file be read once.
            // "town/house#roof" gives "town/house"; a path without '#' is taken whole.
            models.insert(source.meshPath->substr(0, source.meshPath->find('#')));
        }
    }
    // The set is sorted, so the models are read in the same order whatever the order of the
    // pieces. A model that can't be read adds nothing to the stamp.
    for (const std::string& model : models)
        if (const auto bytes = Content::Read(model + ".glb"))
            stamp = Digest({reinterpret_cast<const char*>(bytes->data()), bytes->size()}, stamp);
    return stamp;
}

std::string GetCachedMeshPath(int worldIndex, bool fullyBuild, const std::string& materialName) {
    // World index 0, fully built, with the material "materials/Town" gives
    // "BuilderMeshes/world1_build_Town.mesh". A name without a slash is used whole, since npos + 1
    // is 0.
    return Format("{0}/world{1}_{2}_{3}.mesh", MeshCachingUtils::MeshesCacheFolder, worldIndex + 1,
                  fullyBuild ? "build" : "trashed", materialName.substr(materialName.rfind('/') + 1));
}

}

void WorldController::Init(const BuilderData& builderData, bool lockedWorld,
                           const BuilderPerformanceSettings& settings) {
    data = &builderData;
    for (const auto& attraction : attractions) attraction->Init(builderData, lockedWorld, settings);
    for (const auto& hook : fullyBuiltWorldEffectHooks) hook->Init(lockedWorld, settings);
    if (lockedCloudsController) lockedCloudsController->SetBuilderPerformanceSettings(settings);
    // One list of holders for each attraction. CombineMeshesPerAttraction indexes it without a
    // check.
    attractionHolders.resize(attractions.size());
}

void WorldController::Deinit() {
    // Goes first, because the loose meshes hang on renderers that came from the attractions.
    ReleaseLooseMeshes();
    for (const auto& attraction : attractions) attraction->Deinit();
}

void WorldController::OnUpdate() {
    // While the world is hidden the countdown of the clouds stands still too.
    if (!GetObject().ActiveInTree()) return;
    for (const auto& attraction : attractions) attraction->OnUpdate();
    if (cloudsTimeLeft <= 0) return;
    cloudsTimeLeft -= Clock::FrameStep();
    if (cloudsTimeLeft <= 0) HideLockedClouds();
}

void WorldController::SetWorldVisibility(bool visible) { GetObject().SetActive(visible); }

// Levels

void WorldController::SetInitialAttractionLevels() {
    for (const auto& attraction : attractions) attraction->SetLevel(0);
}

void WorldController::SetFinalAttractionLevels() {
    for (const auto& attraction : attractions) attraction->SetFinalLevel();
}

void WorldController::SetAttractionLevels(const std::vector<int>& levels) {
    // Throws if there are fewer levels than attractions; surplus levels are ignored.
    for (int i = 0; i < attractions.Count(); ++i) attractions[i]->SetLevel(levels.at(i));
}

void WorldController::SpawnFulyBuiltWorldIdleEffects() {
    for (const auto& hook : fullyBuiltWorldEffectHooks) hook->SpawnEffect();
}

// Merging

CombinedMeshHolder& WorldController::HolderFor(Material& material, Holders& holders, Transform& parent) {
    // A holder is used again for the same material, so a second merge fills it anew instead of
    // adding another object to draw.
    for (const auto& holder : holders)
        if (holder->SharedMaterial() == &material) return *holder;
    return *holders.emplace_back(&CombinedMeshHolder::Create(parent, material));
}

void WorldController::CombineMeshesPerAttraction(int specificAttraction) {
    for (int i = 0; i < attractions.Count(); ++i) {
        if (specificAttraction != -1 && specificAttraction != i) continue;
        std::vector<MergeGroup> groups;
        AddByMaterial(*attractions[i], groups);
        for (const MergeGroup& group : groups)
            HolderFor(*group.material, attractionHolders[i], attractions[i]->GetTransform()).Combine(group.sources);
    }
    // Comes after the merge, so that the pieces go once the merged mesh is there. The list belongs
    // to the whole world: merging a single attraction also lets go of the loose meshes of the
    // others.
    ReleaseLooseMeshes();
}

void WorldController::CombineMeshesPerWorld(int worldIndex, bool fullyBuild) {
    std::vector<MergeGroup> groups;
    for (const auto& attraction : attractions) AddByMaterial(*attraction, groups);
    // The file of the default material is written last, so that a world that has it has all the others too.
    const Material* reference = data->GetMaterial(fullyBuild);
    std::ranges::stable_partition(groups, [&](const MergeGroup& group) { return group.material != reference; });

    // One stamp covers all groups, so a change to any source makes every file of this world and
    // state out of date.
    const uint64_t stamp = StampOf(groups);
    const auto holderOf = [&](const MergeGroup& group) -> CombinedMeshHolder& {
        return HolderFor(*group.material, worldHolders, GetTransform());
    };
    const auto pathOf = [&](const MergeGroup& group) {
        return GetCachedMeshPath(worldIndex, fullyBuild, group.material->Name());
    };
    const auto tryUseCachedMesh = [&](const MergeGroup& group) {
        holderOf(group).Hold(MeshCachingUtils::CreateMesh(pathOf(group), stamp));
        return static_cast<bool>(holderOf(group).mesh);
    };
    // Goes backwards, so the file written last is tried first, and stops at the first miss. After
    // a miss all groups are merged again below, even those already loaded, because the files are
    // written as a whole set.
    if (std::all_of(groups.rbegin(), groups.rend(), tryUseCachedMesh)) return;

    std::vector<MeshCachingUtils::CacheFile> files;
    for (const MergeGroup& group : groups) {
        holderOf(group).Combine(group.sources);
        // The mesh is turned into bytes here, after Combine has filled the holder, so the worker
        // gets strings of its own and not the mesh.
        files.push_back(MeshCachingUtils::FileOf(*holderOf(group).mesh, pathOf(group), stamp));
    }
    MeshCachingUtils::SaveMeshes(std::move(files));
}

void WorldController::DecombineMeshesForAttractionAndShowUpgradeMeshes(int attraction, int nextLevel) {
    // For nextLevel 3 these are levels 2 and 3: what stands there now and what the upgrade brings.
    for (const int level : {nextLevel - 1, nextLevel}) {
        for (const MeshFilterRendererPair& source :
             attractions[attraction]->GetMeshFiltersAndRenderersForLevel(level)) {
            const auto* loaded = ResourcesCache<Mesh>::Load(*source.meshPath);
            if (!loaded) continue;
            source.renderer->mesh = loaded->ref.Get();
            source.renderer->SetShown(true);
            // One entry for each successful load, even if a path comes twice, so that
            // ReleaseLooseMeshes unloads as often as was loaded.
            looseMeshes.emplace_back(source.renderer, *source.meshPath);
        }
    }
    // The merged meshes are dropped after the pieces are shown. The holders themselves stay for
    // the next merge.
    for (const auto& holder : attractionHolders.at(attraction)) holder->Hold(nullptr);
}

void WorldController::ReleaseLooseMeshes() {
    // The member is emptied first, so a second call finds nothing to unload. Each renderer lets go
    // of its mesh before the mesh is unloaded, so that it isn't left pointing at it.
    for (const auto& [renderer, path] : std::exchange(looseMeshes, {})) {
        renderer->mesh = nullptr;
        ResourcesCache<Mesh>::Unload(path);
    }
}

// Upgrades and raccoons

void WorldController::OnUpgradeStart(int attraction, const std::vector<int>& levels) {
    // The levels are those after the upgrade, so one is taken off to pass the level it starts
    // from: 3 becomes 2.
    attractions[attraction]->OnUpgradeStart(levels.at(attraction) - 1);
    PlayBossCrmClip(bossDisappearOnUpgradeClipPath);
}

void WorldController::OnUpgradeFinish(int attraction) {
    attractions[attraction]->OnUpgradeFinish();
    PlayBossCrmClip(bossDisappearOnUpgradeFinishClipPath);
}

void WorldController::PlayBossCrmClip(const std::string& path) {
    const auto* loaded = ResourcesCache<Clip>::GetOrLoad(path);
    if (!loaded) return;
    // The path also serves as the clip's name in the player, which keeps the two boss clips apart.
    bossDisappearOnUpgradeAnimation->Add(*loaded->ref, path);
    bossDisappearOnUpgradeAnimation->Play(path);
}

void WorldController::PlayAllRaccoonsAnimations(RaccoonMode mode, const std::vector<int>& levels) {
    for (int i = 0; i < attractions.Count(); ++i) attractions[i]->PlayRaccoonsAnimations(mode, levels.at(i));
}

void WorldController::HandleRaccoonsAnimationsOnUpgrade(int attraction, int level) {
    attractions[attraction]->HandleRaccoonsAnimationsOnUpgrade(level);
}

// Clouds

void WorldController::HideLockedClouds() {
    if (lockedCloudsController) lockedCloudsController->SetVisible(false);
}

void WorldController::RunWorldLockedCloudsClip() {
    const auto* loop = ResourcesCache<Clip>::GetOrLoad(lockedCloudsLoopAnimationPath);
    if (!loop) return;
    animation->clip = loop->ref.Get(); // so that it starts whenever the world is shown
    animation->Add(*loop->ref, loop->ref->Name());
    animation->Play();
}

void WorldController::RunWorldUnlockCloudsClip() {
    const auto* away = ResourcesCache<Clip>::GetOrLoad(lockedCloudsMoveAwayAnimationPath);
    // Without the clip there is nothing to wait for, so the clouds vanish at once.
    if (!away) return HideLockedClouds();
    // Otherwise the loop set by RunWorldLockedCloudsClip would start again when the world is next
    // shown.
    animation->clip = nullptr;
    animation->Add(*away->ref, "away");
    animation->CrossFade("away", 0.3f);
    // OnUpdate counts this down and hides the clouds at zero. The fade of 0.3 runs within this
    // time and isn't added to it.
    cloudsTimeLeft = away->ref->length;
}

Transform* WorldController::GetFarAnimationCRM(int farIndex) {
    // With three anchors, indices 0 to 2 give an anchor and 3 gives the root, so the caller still
    // has a transform to work with.
    if (farIndex < bossFarAnimationCRMDatas.Count()) return bossFarAnimationCRMDatas[farIndex];
    KvLog::ErrorT("WorldController", "CRM is null. Please check WorldController.BossClipDatas for index {0}", farIndex);
    return GetRoot();
}

void WorldController::Register() {
    using This = WorldController;
    Class<This, Component>("WorldController")
        .Field("StaticTransform", &This::staticTransform)
        .Field("Attractions", &This::attractions)
        .Field("LockedCloudsController", &This::lockedCloudsController)
        .Field("Animation", &This::animation)
        .Field("LockedCloudsLoopAnimationPath", &This::lockedCloudsLoopAnimationPath)
        .Field("LockedCloudsMoveAwayAnimationPath", &This::lockedCloudsMoveAwayAnimationPath)
        .Field("BossFarAnimationCRMDatas", &This::bossFarAnimationCRMDatas)
        .Field("BossDisappearOnUpgradeAnimation", &This::bossDisappearOnUpgradeAnimation)
        .Field("BossDisappearOnUpgradeClipPath", &This::bossDisappearOnUpgradeClipPath)
        .Field("BossDisappearOnUpgradeFinishClipPath", &This::bossDisappearOnUpgradeFinishClipPath)
        .Field("FullyBuiltWorldEffectHooks", &This::fullyBuiltWorldEffectHooks);
}

}
