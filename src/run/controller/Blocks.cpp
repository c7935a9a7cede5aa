/*
 * Keeps the track as a chain of level blocks, each the child of the one before. New blocks are
 * added at the far end, placeables are spawned along the chain, and the active block moves on as
 * the runner crosses into the next. Blocks he has left wait in a queue until they are far enough
 * behind. LoadInitialWorldLevelBlock has to come first, as the other steps start from the pointers
 * it sets, and RemoveAllLevelBlocks clears them again.
 */
#include "run/controller/RunnerController.h"

#include "animation/GameTime.h"
#include "characters/CharacterManager.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/effects/VfxManager.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/record/RunReport.h"
#include "run/record/RunnerStateData.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/GadgetStageData.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "user/progress/BuilderStateLogic.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using BlockType = LevelBlockData::Types;

bool ProhibitsCheckpoint(BlockType type) {
    return type == BlockType::PortalTransition || type == BlockType::Boss || type == BlockType::Special ||
           type == BlockType::RunStart;
}

}

void RunnerController::LoadInitialWorldLevelBlock(StageData* stage) {
    worldStreamingController->TrySetCollectionAndIndex(stage);
    // The first block has no predecessor. It must exist before the chain is extended, because that
    // loop reads the end of the last block.
    lastGeneratedLevelBlockBehaviour = GenerateNewLevelBlock(nullptr, stage);
    SetActiveLevelBlockBehaviour(lastGeneratedLevelBlockBehaviour);
    GenerateLevelBlocksToZPosition(worldStreamingController->CurrentWorldData()->MaxViewDistancePerf());
    characterPathKinematics->SetInitialPathMesh(activeLevelBlockBehaviour);
}

// Adds blocks until the last one ends at z or beyond. With an end at 90, blocks 60 long and a z of
// 200, it adds two and stops at 210. It relies on each block moving the end forward.
void RunnerController::GenerateLevelBlocksToZPosition(float z) {
    while (lastGeneratedLevelBlockBehaviour->endPosition.z < z)
        lastGeneratedLevelBlockBehaviour =
            GenerateNewLevelBlock(lastGeneratedLevelBlockBehaviour, runnerStateData->startStage);
}

LevelBlockBehaviour* RunnerController::GenerateNewLevelBlock(LevelBlockBehaviour* previous, StageData* stage) {
    WorldStreamingController& streaming = *worldStreamingController;
    const int stageIndex = streaming.CurrentStageIndex();
    WorldData* world = streaming.CurrentWorldData();

    bool isNormalStage = true;
    // The benchmark stage wins over the one handed in. Only if there is neither does streaming
    // choose, and isNormalStage stays true for a given stage.
    if (runnerStateData->shouldRunBenchmark) stage = universeData->benchmarkStage;
    if (!stage) stage = streaming.GetNextWorldStage(lastLoadedLevelBlockIndex, isNormalStage);
    Assert::NotNull(stage, "stage");
    stage->LayOut();
    runnerStateData->numOfLevelBlocksRunTrough = lastLoadedLevelBlockIndex;

    const BlockType overrideType = TryGetCheckpointType(*stage);
    // A checkpoint is put in between, so the stage is not evaluated for it.
    if (overrideType == BlockType::None) streaming.EvaluateAndSet(stage);
    LevelBlockData* data = streaming.GetNextLevelBlock(stageIndex, previous, stage, isNormalStage, overrideType);

    const Ref<LevelBlockBehaviour> block =
        static_cast<LevelBlockBehaviour*>(prefabPoolManager->SpawnLevelBlockBehaviour());
    block->Init(data, prefabPoolManager, previous, stage, world, this, positionOffset, lastLoadedLevelBlockIndex, true);
    // This link is what FirstChild follows later, both for spawning placeables and for the step
    // into the next block.
    if (previous) previous->AddChild(block);
    // The pointer is null at the start and whenever spawning has run off the end of the chain. The
    // new block is then where it resumes.
    if (!currentSpawningLevelBlockBehaviour) currentSpawningLevelBlockBehaviour = block;
    return block;
}

// Answers None unless a checkpoint is due. A due one is recorded at once, so a second call for the
// same block index gets None.
BlockType RunnerController::TryGetCheckpointType(StageData& stage) {
    if (dynamic_cast<const GadgetStageData*>(&stage)) return BlockType::None;
    if (!stage.checkpointLevelBlockItems.IsValid() || ProhibitsCheckpoint(stage.CurrentLevelBlocksType()))
        return BlockType::None;
    if (!runConfiguration->CanSpawnCheckpoint(lastLoadedLevelBlockIndex, lastCheckpointLevelBlockIndex))
        return BlockType::None;
    if (lastCheckpointLevelBlockIndex == lastLoadedLevelBlockIndex) return BlockType::None;
    lastCheckpointLevelBlockIndex = lastLoadedLevelBlockIndex;

    // Teamwork takes a second hero, who comes with the second world.
    const int world = builderProgress->CurrentWorldIndex();
    // World 1 counts only once it no longer has to be unlocked: 0 is false, 1 depends on the
    // unlocking, 2 is true.
    const bool inSecondWorld = world > 1 || (world == 1 && !builderProgress->MustUnlockWorld());
    if (inSecondWorld && characterManager->GetAmountOfUnlockedCharacters() > 1)
        return runConfiguration->GetNextCheckpointType();
    return BlockType::Checkpoint;
}

// Expects the next block to be in the chain already, and throws if the runner has outrun it. The
// reference to the old block is taken first, since the active pointer changes before that block is
// queued.
void RunnerController::SetPlayerAtNextLevelBlock() {
    LevelBlockBehaviour& left = *activeLevelBlockBehaviour;
    LevelBlockBehaviour* next = left.FirstChild();
    if (!next)
        throw IndexError(
            Format("Step to long! NonScaledDeltaTime: {0} DeltaTime: {1} Current speed: {2} Current level block {3}",
                   GameTime::nonScaledDeltaTime, GameTime::deltaTime, characterPathKinematics->currentSpeed,
                   left.levelBlock->Name()));
    SetActiveLevelBlockBehaviour(next);
    characterPathKinematics->SetNextPathMesh(next);
    levelBlockBehavioursReadyForDeletion.Add(&left);
}

void RunnerController::SetActiveLevelBlockBehaviour(LevelBlockBehaviour* block) {
    activeLevelBlockBehaviour = block;
    block->OnEnter();
    runnerStateData->currentBlockId = block->levelBlock->Name();
    // Has to come before the next line, as it needs the type of the block just left.
    worldStreamingController->SetTimeInPreviousBlock(runnerStateData->currentSegmentType);
    runnerStateData->currentSegmentType = block->levelBlock->type;
    RunReport::AddBlock(block->worldData->Name());
}

// Removes at most one block per call, the oldest. With a remove distance of 20 and the player at
// 100, a block that ends at 80 stays and one that ends at 79 goes.
void RunnerController::CheckAndDeleteUnusedLevelBlocks() {
    auto& waiting = levelBlockBehavioursReadyForDeletion;
    if (waiting.empty()) return;
    if (BuildConfig::IsDevel() && waiting.Count() > 2)
        throw InvalidOperationError("ReadyForDeletion exceeded max len of 2 - possible leak");
    if (waiting[0]->endPosition.z >= PlayerPosition().z - levelBlockRemoveDistance) return;
    prefabPoolManager->Despawn(waiting[0]);
    waiting.RemoveAt(0);
}

// Moves to the next block whenever SpawnPlaceables returns true, so one call can cover several
// blocks. It stops at the first false or at the end of the chain.
void RunnerController::TryToSpawnLevelBlockPlaceables(float viewDistance) {
    auto& spawning = currentSpawningLevelBlockBehaviour;
    while (spawning && spawning->SpawnPlaceables(*this, viewDistance, *characterPathKinematics))
        spawning = spawning->FirstChild();
}

void RunnerController::RemoveAllLevelBlocks() {
    placeables->CleanDelayedDespawn();
    vfxManager->CleanupDelayedDespawns();
    for (LevelBlockBehaviour* block : levelBlockBehavioursReadyForDeletion) prefabPoolManager->Despawn(block);
    levelBlockBehavioursReadyForDeletion.Clear();
    if (activeLevelBlockBehaviour) {
        // The blocks ahead are reached only as descendants of the active one. The flag is shared
        // by all blocks, so it is up for this call alone; the queued blocks were despawned without
        // it, as the active block hangs below them.
        LevelBlockBehaviour::despawnWholeHierarchy = true;
        Guarded("RunnerController", [this] { prefabPoolManager->Despawn(activeLevelBlockBehaviour); });
        LevelBlockBehaviour::despawnWholeHierarchy = false;
    }
    placeables->DespawnAll();
    characterPathKinematics->ClearDynamicTriggers();
    currentSpawningLevelBlockBehaviour = nullptr;
    activeLevelBlockBehaviour = nullptr;
    lastGeneratedLevelBlockBehaviour = nullptr;
}

void RunnerController::SetIncreasedDespawnDistance(bool increased) {
    if (increased) {
        levelBlockRemoveDistance = LevelBlockDespawnDistanceDuringCameraAnimation;
        placeables->currentDespawnDistance = ObstacleDespawnDistanceDuringCameraAnimation;
    } else {
        levelBlockRemoveDistance = NormalLevelBlockDespawnDistance;
        // Depends on the current world, so a change of world takes effect here only when this is
        // called again.
        placeables->currentDespawnDistance = -worldStreamingController->CurrentWorldData()->despawnDistance;
    }
}

// Looks no further than one block ahead: a position beyond the next block still gives the next
// one. Needs an active block.
LevelBlockBehaviour* RunnerController::GetLevelBlockBehaviorAtPosition(Vector3 position) const {
    LevelBlockBehaviour* next = activeLevelBlockBehaviour->FirstChild();
    return next && position.z > activeLevelBlockBehaviour->endPosition.z ? next : activeLevelBlockBehaviour.Get();
}

}
