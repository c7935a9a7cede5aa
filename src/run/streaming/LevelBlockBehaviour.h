#pragma once

#include <optional>

#include "core/util/NonReallocatingList.h"
#include "engine/maths/Vectors.h"
#include "kinds/ClearType.h"
#include "run/placeables/pools/PoolPrefabBase.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class CollidableObject;
class LevelBlockData;
class PlaceableProxyData;
class Prop;
class RoadBehaviour;
class RunnerController;
class StageData;
class WorldData;

/// A level block that lies on the track. As the player comes near, it places the block's objects, lays the road under
/// them and hands the character the triggers of rooftop stretches. It is pooled, and its own object stays at the
/// origin.
class LevelBlockBehaviour : public PoolPrefabBase {
public:
    static constexpr const char* Tag = "LevelBlockBehaviour";
    static constexpr int MostChildren = 10;

    /// While it is set, a block that returns to the pool takes its children with it.
    inline static bool despawnWholeHierarchy = false;
    /// The stage speed of the block that was laid last. Whatever drives towards the player times itself by it.
    inline static float playerSpeedOnSpawningLevelBlock = 0;

    Engine::Ref<LevelBlockData> levelBlock;
    Engine::Ref<StageData> stageData;
    Engine::Ref<WorldData> worldData;
    Engine::Vector3 levelBlockPosition{0};
    Engine::Vector3 endPosition{0};
    /// While it is set, objects that don't come back on cleared blocks are left out.
    bool levelBlockRebuilded = false;
    /// The blocks that were generated after this one. The track follows the first.
    NonReallocatingList<Engine::Ref<LevelBlockBehaviour>> children{MostChildren};

    LevelBlockBehaviour();

    /// Lays the block behind `previous`, or at the offset when there is none. Throws if its object is inactive or it is
    /// still in use.
    void Init(LevelBlockData* block, PrefabPoolManager* pools, LevelBlockBehaviour* previousBlock, StageData* stage,
              WorldData* world, RunnerController* runner, Engine::Vector3 offset, int index, bool callSpawnEvent);
    /// Throws if the block already has `MostChildren`.
    void AddChild(LevelBlockBehaviour* block);
    LevelBlockBehaviour* FirstChild() const { return children.empty() ? nullptr : children[0].Get(); }
    const Engine::List<Engine::Ref<RoadBehaviour>>& Roads() const { return roads; }
    int LevelBlockIndex() const { return levelBlockIndex; }
    void OnEnter();

    /// Places what lies within the distance ahead of the character, and says whether all is placed now. An object that
    /// can't be placed is logged and skipped.
    virtual bool SpawnPlaceables(RunnerController& runner, float spawnDistance, CharacterPathKinematics& kinematics);
    bool CanSpawnPlaceable(PlaceableProxyData& entry);
    PlaceableProxyData* FindLastRooftop() const;

    /// Remembers that a lane was cleared, so that what stands in it further on is not placed. The first mark holds.
    void MarkLevelBlockLaneAsCleared(LevelBlockData* block, Engine::Vector3 position, ClearType type);
    bool CheckIfCleared(PlaceableProxyData& entry);

    /// Follows the shift of the whole track back to the origin.
    void OffsetLaneMeshes(Engine::Vector3 offset);
    void OnInstantiate() override;
    void OnDeSpawn(PrefabPoolManager* pools) override;

    static void Register();

private:
    void TakeOverFromPrevious();
    bool ShouldPlace(PlaceableProxyData& entry);
    void Place(PlaceableProxyData& entry, RunnerController& runner, CharacterPathKinematics& kinematics);
    void LayRoadUnder(const Prop& prop, float z);
    void LayRoadPiece(bool park);
    void AddRooftop(const CollidableObject& roof, const PlaceableProxyData& entry, CharacterPathKinematics& kinematics);
    void EndRooftops(CharacterPathKinematics& kinematics);

    Engine::Ref<RunnerController> runnerController; // none while the block is free
    Engine::Ref<PrefabPoolManager> prefabPoolManager;
    Engine::Ref<LevelBlockBehaviour> previous; // until this block starts placing
    int levelBlockIndex = 0;
    int numOfPlacedObstacles = 0;
    Engine::Vector3 positionOffset{0};

    Engine::Vector3 roadSpawnPosition{0}; // where the next road piece starts
    Engine::List<Engine::Ref<RoadBehaviour>> roads;

    std::optional<Engine::Vector3> lastElevatedPosition; // the far end of the rooftops, while a stretch is open
    Engine::Ref<PlaceableProxyData> lastRooftopObjectProxy;

    Engine::Ref<LevelBlockData> clearedLevelBlock;
    Engine::Vector3 clearedPosition{0};
    ClearType clearType{};
};

}
