#pragma once

#include <memory>
#include <unordered_map>

#include "run/placeables/pools/PrefabPool.h"

namespace Brenvik::Velmora {

class PlaceablesData;
class WorldData;
enum class Worlds : int;

/// Owns the pools of a run by the hash ids of their templates: placeables, level blocks, road pieces and effects.
/// Free copies rest below it. It has to stand at the origin, unturned and unscaled: placing writes local positions.
class PrefabPoolManager : public Engine::Component {
public:
    static constexpr const char* Tag = "PrefabPoolManager";

    Engine::Ref<PlaceablesData> placeablesData;

    /// Reads the templates that a run in this world pools, and keeps them until one does.
    static void KeepForNextRun(Worlds world);
    /// Pools the catalogue's templates for these worlds. Pools of earlier runs stay and aren't made again.
    void Init(const Engine::List<Engine::Ref<WorldData>>& worlds);
    void PoolObjectsForWorld(Worlds world);
    /// Forgets the pools and leaves their copies as they are.
    void Clear();

    /// A template that has a pool already keeps it.
    void CreatePool(PoolPrefabBase* po, int poolSize, bool keepAsPrefabSource);
    void CreateLaneMeshPool(PoolPrefabBase* po, int poolSize);
    void CreateLeveleBlockBehaviourPool(PoolPrefabBase* po, int poolSize);

    /// None if the id has no pool.
    PoolPrefabBase* Spawn(int hashId);
    PoolPrefabBase* SpawnRoadBehaviour() { return Spawn(roadBehaviourHashId); }
    PoolPrefabBase* SpawnLevelBlockBehaviour() { return Spawn(levelBlockBehaviourHashId); }
    /// An object whose id has no pool is left alone.
    void Despawn(PoolPrefabBase* inst);

    bool IsInPool(int hashId) const { return poolsByHashId.contains(hashId); }
    /// Makes some of the copies that the pools owe: a run begins with those that its first blocks need.
    void EachFrame() override;
    /// Call it when the scene is about to go. The copies then go one by one, and so does this: all at once, they would
    /// hold up the screen that follows.
    void LeaveScene();
    void WhenDestroyed() override; // the next run most likely needs the same templates
    /// In order of creation.
    const Engine::List<std::unique_ptr<PrefabPool>>& Pools() const { return pools; }

    static void Register();

private:
    using Templates = std::vector<Engine::Held<PoolPrefabBase>>;
    static Templates& ForNextRun();
    void DestroySome();

    Engine::List<std::unique_ptr<PrefabPool>> pools;
    std::unordered_map<int, PrefabPool*> poolsByHashId;
    int filledPools = 0; // the first so many owe nothing
    bool isLeaving = false;
    int roadBehaviourHashId = 0;
    int levelBlockBehaviourHashId = 0;
};

}
