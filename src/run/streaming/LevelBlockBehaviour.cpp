/*
 * Fills one block of the track while the character runs towards it. `Init` claims a free block and
 * sets it behind the one before. After that `SpawnPlaceables` can be called until it returns true,
 * and `numOfPlacedObstacles` keeps its place between the calls. Placed props bring road pieces
 * with them, and placed roofs send triggers to the kinematics. The end of the road and an open
 * rooftop stretch pass from block to block, so blocks have to place in the order in which they
 * were laid. `OnDeSpawn` frees the block for the next `Init`.
 */
#include "run/streaming/LevelBlockBehaviour.h"

#include <cmath>

#include "core/logging/KvLog.h"
#include "engine/drawing/Material.h"
#include "engine/registry/Class.h"
#include "run/controller/Clearing.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/data/CollidableObjectData.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/data/RandomObjectData.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/placeables/track/Prop.h"
#include "run/record/RunnerEvents.h"
#include "run/streaming/DynamicTrigger.h"
#include "run/streaming/RoadBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/Road.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using TrackTrigger = DynamicTrigger::DynamicTriggerTypes;

constexpr int UsualMostRoadPieces = 32;
// The climb starts this far before the first roof, and lands this far behind its edge.
constexpr float ClimbStartsBefore = 26;
constexpr float ClimbLandsBehind = 8.784f;
// Seconds before the end of the last roof.
constexpr float DescentIsAnnounced = 1;
constexpr float DescentStarts = 0.2f;

CollidableObject* CollidableTemplateOf(const PlaceableProxyData& entry, Worlds world) {
    return entry.placeableData ? dynamic_cast<CollidableObject*>(entry.placeableData->GetPrefabForWorld(world))
                               : nullptr;
}

bool IsRooftop(const CollidableObject* object) { return object && object->collidableType == CollidableTypes::Rooftop; }

/// A superpower must not be under way when the climb to the rooftops starts, nor on them.
bool MayOfferPowerPickup(const StageData& stage, const RunConfiguration& configuration) {
    if (stage.CurrentLevelBlocksType() == LevelBlockType::Special) return false;
    // Two more than the speed now, held between 12 and 24: 9 gives 12, 14 gives 16 and 23 gives
    // 24.
    const int nextSpeed = std::clamp(stage.playerSpeed + 2, 12, 24);
    if (!configuration.specialConfiguration.levelArray.Contains(nextSpeed)) return true;
    // When the next speed is listed, more than two blocks of the group must be left: of 6 blocks,
    // index 3 still allows a pickup and index 4 doesn't.
    return stage.GetCurrentLevelBlocksCount() - stage.GetCurrentLevelBlocksIndex() > 2;
}

}

LevelBlockBehaviour::LevelBlockBehaviour() { roads.reserve(UsualMostRoadPieces); }

void LevelBlockBehaviour::OnInstantiate() {
    PoolPrefabBase::OnInstantiate();
    GetTransform().ReserveChildren(UsualMostRoadPieces);
}

void LevelBlockBehaviour::Init(LevelBlockData* block, PrefabPoolManager* pools, LevelBlockBehaviour* previousBlock,
                               StageData* stage, WorldData* world, RunnerController* runner, Vector3 offset, int index,
                               bool callSpawnEvent) {
    Assert::State(GetObject().ActiveSelf(), "SetDataAndGenerateMeshAndDecails: the block is not active");
    // `runnerController` doubles as the mark of a block in use. It is set below and cleared in
    // `OnDeSpawn`, so a second `Init` without a despawn between them throws.
    Assert::State(!runnerController, "GameController mem leak");
    Assert::NotNull(stage, "stage");
    Assert::NotNull(block, "block");
    block->LayOut();

    runnerController = runner;
    prefabPoolManager = pools;
    levelBlock = block;
    stageData = stage;
    worldData = world;
    previous = previousBlock;
    levelBlockIndex = index;
    if (stage->playerSpeed > 0) playerSpeedOnSpawningLevelBlock = static_cast<float>(stage->playerSpeed);

    children.Clear();
    levelBlockRebuilded = false;
    numOfPlacedObstacles = 0;
    lastRooftopObjectProxy = nullptr;
    lastElevatedPosition.reset();

    positionOffset = offset;
    roadSpawnPosition = offset;
    // A block of length 60 behind one that ends at z 120 reaches from 120 to 180, whatever the
    // offset.
    levelBlockPosition = previousBlock ? previousBlock->endPosition : offset;
    endPosition = levelBlockPosition + Vector3(0, 0, block->length);
    if (callSpawnEvent) RunnerEvents::onLevelBlockSpawned(block, levelBlockPosition);
}

void LevelBlockBehaviour::AddChild(LevelBlockBehaviour* block) {
    Assert::State(children.Count() < MostChildren, "Can't have so many lane exit points! Max is 10");
    children.Add(block);
}

void LevelBlockBehaviour::OnEnter() { RunnerEvents::onLevelBlockEntered(levelBlock); }

// Placing ---------------------------------------------------------------------------------------------------------

bool LevelBlockBehaviour::SpawnPlaceables(RunnerController& runner, float spawnDistance,
                                          CharacterPathKinematics& kinematics) {
    // Done at the first placing and not in `Init`, because the block before may still be laying
    // road and adding roofs at that time.
    if (previous) TakeOverFromPrevious();
    // An entry that is too far off ends the call, and the next call resumes at it. Entries listed
    // behind it wait too, even nearer ones, so the list has to run along the track.
    for (; numOfPlacedObstacles < levelBlock->placeables.Count(); ++numOfPlacedObstacles) {
        PlaceableProxyData* entry = levelBlock->placeables[numOfPlacedObstacles];
        if (!entry) continue;
        try {
            // Summed anew in each call, because the shift to the origin moves the block. With the
            // block at z 120, an entry at 30 and a spawn distance of 80, the entry is due once the
            // character reaches z 70.
            const Vector3 position = entry->position + levelBlockPosition;
            if (CheckIfCleared(*entry)) continue;
            // Chances are drawn only now. Drawn in each frame of waiting, they would shrink to nothing.
            if (position.z - kinematics.worldSpacePosition.z > spawnDistance) return false;
            if (ShouldPlace(*entry)) Place(*entry, runner, kinematics);
        } catch (const std::exception& error) {
            // The loop still counts on after this, so a faulty entry is not tried again in the
            // next frame.
            KvLog::ErrorT(Tag, error, "Can't place entry {0} of {1}", numOfPlacedObstacles, levelBlock->Name());
        }
    }
    return true;
}

void LevelBlockBehaviour::TakeOverFromPrevious() {
    // With a stretch still open, the first roof here prolongs it instead of starting another
    // climb.
    if (previous->lastElevatedPosition) lastElevatedPosition = previous->lastElevatedPosition;
    roadSpawnPosition = previous->roadSpawnPosition;
    // Makes the takeover happen once. A second one would set the road back to where the previous
    // block ended and lay pieces twice.
    previous = nullptr;
}

bool LevelBlockBehaviour::ShouldPlace(PlaceableProxyData& entry) {
    return CanSpawnPlaceable(entry) && !(levelBlockRebuilded && entry.PreventSpawnOnClearedLevelBlocks());
}

bool LevelBlockBehaviour::CanSpawnPlaceable(PlaceableProxyData& entry) {
    if (!entry.CanSpawn(runnerController)) return false;
    if (auto* random = dynamic_cast<RandomObjectData*>(&entry))
        random->SetSuperpowerSpawn(MayOfferPowerPickup(*stageData, *runnerController->runConfiguration));
    return true;
}

void LevelBlockBehaviour::Place(PlaceableProxyData& entry, RunnerController& runner,
                                CharacterPathKinematics& kinematics) {
    PlaceableObject* placed = entry.SpawnPlaceableObject(&runner, prefabPoolManager, levelBlockPosition,
                                                         kinematics.worldSpacePosition, worldData->world);
    if (!placed) {
        const std::string& kind = entry.placeableData ? entry.placeableData->Name() : entry.Name();
        return KvLog::ErrorT(Tag, "Missing PlaceableObject {0} on: {1}", kind, levelBlock->Name());
    }
    if (const auto* prop = dynamic_cast<Prop*>(placed)) {
        if (prop->roadType != Prop::RoadTypes::None) LayRoadUnder(*prop, entry.position.z + levelBlockPosition.z);
    } else if (const auto* collidable = dynamic_cast<CollidableObject*>(placed); IsRooftop(collidable)) {
        if (!kinematics.isLaserShiping) AddRooftop(*collidable, entry, kinematics);
    }
}

// The road --------------------------------------------------------------------------------------------------------

void LevelBlockBehaviour::LayRoadUnder(const Prop& prop, float z) {
    // The shift to the origin leaves positions a rounding error off the grid of the pieces.
    constexpr float Slack = 0.01f;
    constexpr float PieceLength = Road::LaneLength;
    const auto reaches = [&](float place) { return roadSpawnPosition.z + Slack >= place; };

    // A road that ends a whole piece or more before the prop jumps to the prop's start. A shorter
    // distance is filled from where the road ended. If pieces were 10 long, with a prop at 100, a
    // road end at 90 would jump and one at 95 would stay.
    if (roadSpawnPosition.z + PieceLength <= z + Slack) roadSpawnPosition.z = z;
    bool toggled = false;
    // Stops where the prop is covered, or before a piece that would stick out of the block. Less
    // than a piece is then missing, so a prop at the start of the next block continues the road
    // without a gap.
    while (!reaches(z + prop.obstacleSize.z) && roadSpawnPosition.z + PieceLength <= endPosition.z + Slack) {
        // Toggling swaps park and plain road. If pieces were 10 long, a prop at 100 with length 30
        // and a toggle at 20 would get its own kind at 100 and 110 and the other at 120.
        LayRoadPiece((prop.roadType == Prop::RoadTypes::Park) != toggled);
        roadSpawnPosition.z += PieceLength;
        toggled = reaches(z + prop.toggleRoadTypeAt);
    }
}

void LevelBlockBehaviour::LayRoadPiece(bool park) {
    // The materials come from the world the streaming controller is in now, not from the
    // `worldData` that `Init` was given.
    const WorldData& world = *runnerController->worldStreamingController->CurrentWorldData();
    const Ref<RoadBehaviour> road = dynamic_cast<RoadBehaviour*>(prefabPoolManager->SpawnRoadBehaviour());
    if (park)
        road->Init(GetTransform(), roadSpawnPosition, world.worldRoadSpecialMaterial, nullptr);
    else
        road->Init(GetTransform(), roadSpawnPosition, world.worldRoadMaterial, world.worldRoadEdgeMaterial);
    roads.push_back(road);
}

// Rooftops --------------------------------------------------------------------------------------------------------

void LevelBlockBehaviour::AddRooftop(const CollidableObject& roof, const PlaceableProxyData& entry,
                                     CharacterPathKinematics& kinematics) {
    // Only the outro of a special group looks for a last roof. In other blocks the pointer stays
    // null, so the stretch is left open for the block behind.
    if (!lastRooftopObjectProxy && stageData->CurrentLevelBlocksType() == LevelBlockType::Special &&
        levelBlock->subType == LevelBlockData::SubTypes::Outro)
        lastRooftopObjectProxy = FindLastRooftop();

    const CollisionController& collisions = *runnerController->collisionController;
    const auto boxes = collisions.collidersByPrefabBase.find(roof.hashId);
    // `SpawnPlaceables` catches this error. The roof stands by then, but it has sent no trigger
    // and not moved the end of the stretch.
    if (boxes == collisions.collidersByPrefabBase.end() || boxes->second.empty())
        throw InvalidOperationError("Collider for Rooftop: " + roof.Name() + "is null");
    const Bounds bounds = boxes->second[0]->Bounds();
    // The top of the box plus half of `boxExtents.y`: extents of 2 around a centre at 2 and a
    // `boxExtents.y` of 1 give 4.5. The entry's own y doesn't count.
    const float height = bounds.extents.y + bounds.centre.y + collisions.boxExtents.y / 2;

    const Vector3 position = entry.position + levelBlockPosition;
    // The first roof of a stretch starts the climb. For a roof at z 100 the trigger lies at 74 and
    // its target at 108.784.
    if (!lastElevatedPosition) {
        kinematics.EnqueueDynamicTrigger({.type = TrackTrigger::StartTransitionUp,
                                          .position = position - Vector3(0, 0, ClimbStartsBefore),
                                          .targetPosition = {position.x, height, position.z + ClimbLandsBehind}});
    }
    // Each further roof moves the end on. The entry's z counts as the near edge, so a roof at 100
    // with extents of 15 ends at 130.
    lastElevatedPosition = Vector3(0, height, position.z + bounds.extents.z * 2);
    if (&entry == lastRooftopObjectProxy) EndRooftops(kinematics);
}

void LevelBlockBehaviour::EndRooftops(CharacterPathKinematics& kinematics) {
    const auto beforeTheEnd = [&](TrackTrigger type, float distance) {
        kinematics.EnqueueDynamicTrigger({.type = type, .position = *lastElevatedPosition - Vector3(0, 0, distance)});
    };
    // Turns the seconds into distances. At speed 20, with a stretch that ends at z 130, the
    // descent is announced at 110 and starts at 126.
    const auto speed = static_cast<float>(levelBlock->playerSpeed);
    beforeTheEnd(TrackTrigger::IncomingTransitionDown, DescentIsAnnounced * speed);
    beforeTheEnd(TrackTrigger::StartTransitionDown, DescentStarts * speed);
    beforeTheEnd(TrackTrigger::StartFadingSpecialHorizon,
                 worldData->environmentConfig.startFadingSpecialHorizonDistance);
    // Has to come after the triggers, which are measured from it. Once it is empty, the next roof
    // begins a new climb.
    lastElevatedPosition.reset();
    lastRooftopObjectProxy = nullptr;
}

// Compares prefabs, because entries further on aren't placed yet. The last in the list counts,
// whatever its z. Null when the block has no roof.
PlaceableProxyData* LevelBlockBehaviour::FindLastRooftop() const {
    const auto& entries = levelBlock->placeables;
    for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry)
        if (*entry && IsRooftop(CollidableTemplateOf(**entry, worldData->world))) return *entry;
    return nullptr;
}

// Cleared lanes ---------------------------------------------------------------------------------------------------

void LevelBlockBehaviour::MarkLevelBlockLaneAsCleared(LevelBlockData* block, Vector3 position, ClearType type) {
    if (clearedLevelBlock) return;
    clearedLevelBlock = block;
    clearedPosition = position;
    clearType = type;
}

bool LevelBlockBehaviour::CheckIfCleared(PlaceableProxyData& entry) {
    // A mark for other data than this block's lapses here, which also makes room for a new mark.
    if (clearedLevelBlock != levelBlock) clearedLevelBlock = nullptr;
    if (!clearedLevelBlock) return false;

    CollidableObject* collidable = CollidableTemplateOf(entry, worldData->world);
    if (!collidable || collidable->ClearPosition().z >= clearedPosition.z) return false;
    // The template stands in no lane.
    if (std::abs(entry.position.x - clearedPosition.x) > collidable->obstacleSize.x / 2) return false;
    const auto* data = dynamic_cast<CollidableObjectData*>(&entry);
    if (data && data->overrideCollidableTypeToIndestructible) return false;

    bool hitRamp = false;
    const bool onRoof = runnerController->characterPathKinematics->rooftopHeight > 0;
    const bool removed = runnerController->clearing->TryRemoveMarkedPlaceable(collidable, {clearedPosition.x, 0, 0}, 1,
                                                                              hitRamp, this, onRoof, true, clearType);
    // Lifts the mark, so entries further on are placed again. The answer for this entry still
    // follows below.
    if (hitRamp) clearedLevelBlock = nullptr;
    return removed && collidable->CanClearWithClearType(clearType);
}

// The shift to the origin, and the pool ---------------------------------------------------------------------------

void LevelBlockBehaviour::OffsetLaneMeshes(Vector3 offset) {
    for (const Ref<RoadBehaviour>& road : roads) road->Offset(offset);
    // New pieces and triggers are measured from these fields. One left behind would put them off
    // by the whole offset.
    levelBlockPosition += offset;
    positionOffset += offset;
    roadSpawnPosition += offset;
    endPosition += offset;
    if (lastElevatedPosition) *lastElevatedPosition += offset;
}

void LevelBlockBehaviour::OnDeSpawn(PrefabPoolManager* pools) {
    PoolPrefabBase::OnDeSpawn(pools);
    for (RoadBehaviour* road : roads) pools->Despawn(road);
    roads.clear();
    if (despawnWholeHierarchy)
        for (LevelBlockBehaviour* child : children) pools->Despawn(child);

    runnerController = nullptr;
    lastRooftopObjectProxy = nullptr;
    clearedLevelBlock = nullptr;
    stageData = nullptr;
    worldData = nullptr;
    levelBlock = nullptr;
}

void LevelBlockBehaviour::Register() { Class<LevelBlockBehaviour, PoolPrefabBase>("LevelBlockBehaviour"); }

}
