/*
 * Keeps one pool for each template id and spreads the making and destroying of copies over frames.
 * Init creates pools, EachFrame fills them in order of creation, and Spawn and Despawn find the
 * right one by id. After LeaveScene, EachFrame destroys the manager's children instead. Templates
 * outlive a manager in a static list, which WhenDestroyed adds to and the next Init trims.
 */
#include "run/placeables/pools/PrefabPoolManager.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/data/PlaceablesData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

PrefabPoolManager::Templates& PrefabPoolManager::ForNextRun() {
    static auto& templates = *new Templates; // content may go first
    return templates;
}

void PrefabPoolManager::KeepForNextRun(Worlds world) {
    for (const Ref<PlaceableData>& kind : Content::Load<PlaceablesData>(PlaceablesData::PlaceablesPath)->placeables)
        if (PlaceableObject* prefab = kind->GetPrefabForWorld(world)) ForNextRun().emplace_back(prefab);
}

void PrefabPoolManager::WhenDestroyed() {
    for (const auto& pool : pools) ForNextRun().push_back(pool->prefabSource);
}

void PrefabPoolManager::Init(const List<Ref<WorldData>>& worlds) {
    // The pools have to exist first: a template leaves the list below only if it is null or a pool
    // now holds its id.
    for (const Ref<WorldData>& world : worlds) PoolObjectsForWorld(world->world);
    // The others still wait for theirs: the run that measures a new device pools one world only.
    std::erase_if(ForNextRun(), [&](const auto& prefab) { return !prefab || IsInPool(prefab->hashId); });
}

void PrefabPoolManager::PoolObjectsForWorld(Worlds world) {
    for (const Ref<PlaceableData>& kind : placeablesData->placeables)
        if (PlaceableObject* prefab = kind->GetPrefabForWorld(world)) CreatePool(prefab, prefab->poolCount, false);
}

void PrefabPoolManager::EachFrame() {
    if (isLeaving) return DestroySome();
    constexpr int ObjectsInAFrame = 150;
    // The budget is checked before each copy, so the last may exceed it: copies of 40 objects stop
    // at 160. A pool that owes nothing gives 0 and is passed for good, since its debt doesn't rise
    // after Initialize.
    for (int made = 0; made < ObjectsInAFrame && filledPools < pools.Count();) {
        const int objects = pools[filledPools]->MakeOwed(&GetTransform());
        made += objects;
        if (objects == 0) ++filledPools;
    }
}

void PrefabPoolManager::LeaveScene() {
    isLeaving = true;
    GetTransform().SetParent(nullptr, false);
}

void PrefabPoolManager::DestroySome() {
    constexpr int CopiesInAFrame = 60;
    Transform& copies = GetTransform();
    const int left = std::max(copies.ChildCount() - CopiesInAFrame, 0);
    // Backwards, so that the indexes still to come stay valid even if a child leaves at once. From
    // 130 children, 70, 10 and 0 are left after each frame, and with the last of them the manager
    // goes too.
    for (int i = copies.ChildCount(); i > left; --i) Destroy(&copies.Child(i - 1).GetObject());
    if (left == 0) Destroy(&GetObject());
}

void PrefabPoolManager::Clear() {
    // Otherwise EachFrame would skip the first pools made after this.
    filledPools = 0;
    poolsByHashId.clear();
    pools.clear();
}

void PrefabPoolManager::CreatePool(PoolPrefabBase* po, int poolSize, bool keepAsPrefabSource) {
    if (!po || IsInPool(po->hashId)) return;
    auto pool = std::make_unique<PrefabPool>();
    pool->Initialize(po, poolSize, &GetTransform(), keepAsPrefabSource);
    // Taken before the move below, which empties `pool` but leaves the object at the same address.
    poolsByHashId[po->hashId] = pool.get();
    pools.push_back(std::move(pool));
}

void PrefabPoolManager::CreateLaneMeshPool(PoolPrefabBase* po, int poolSize) {
    // Noted even if the template has a pool already, so that SpawnRoadBehaviour finds that one.
    if (po) roadBehaviourHashId = po->hashId;
    CreatePool(po, poolSize, false);
}

void PrefabPoolManager::CreateLeveleBlockBehaviourPool(PoolPrefabBase* po, int poolSize) {
    if (po) levelBlockBehaviourHashId = po->hashId;
    CreatePool(po, poolSize, true);
}

PoolPrefabBase* PrefabPoolManager::Spawn(int hashId) {
    const auto found = poolsByHashId.find(hashId);
    return found == poolsByHashId.end() ? nullptr : found->second->New(this);
}

void PrefabPoolManager::Despawn(PoolPrefabBase* inst) {
    if (!inst) return;
    const auto found = poolsByHashId.find(inst->hashId);
    if (found != poolsByHashId.end()) found->second->Delete(inst, this, &GetTransform());
}

void PrefabPoolManager::Register() {
    Class<PrefabPoolManager, Component>("PrefabPoolManager")
        .Field("placeablesData", &PrefabPoolManager::placeablesData);
}

}
