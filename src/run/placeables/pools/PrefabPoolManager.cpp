#include "run/placeables/pools/PrefabPoolManager.h"

#include "engine/registry/Class.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/data/PlaceablesData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PrefabPoolManager::Init(const List<Ref<WorldData>>& worlds) {
    for (const Ref<WorldData>& world : worlds) PoolObjectsForWorld(world->world);
}

void PrefabPoolManager::PoolObjectsForWorld(Worlds world) {
    for (const Ref<PlaceableData>& kind : placeablesData->placeables)
        if (PlaceableObject* prefab = kind->GetPrefabForWorld(world)) CreatePool(prefab, prefab->poolCount, false);
}

void PrefabPoolManager::Clear() {
    poolsByHashId.clear();
    pools.clear();
}

void PrefabPoolManager::CreatePool(PoolPrefabBase* po, int poolSize, bool keepAsPrefabSource) {
    if (!po || IsInPool(po->hashId)) return;
    auto pool = std::make_unique<PrefabPool>();
    pool->Initialize(po, poolSize, &GetTransform(), keepAsPrefabSource);
    poolsByHashId[po->hashId] = pool.get();
    pools.push_back(std::move(pool));
}

void PrefabPoolManager::CreateLaneMeshPool(PoolPrefabBase* po, int poolSize) {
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
