/*
 * Decides what the track is made of next: the stage, the type of the coming group of blocks, and
 * the block itself. `currentState` says which part of a run is due. `EvaluateAndSet` draws a type
 * from it and then moves it on, while changes of world, gadget stages and restarts set it
 * directly. They also go through `Reset`, which starts the stages and the block count afresh.
 * `Init` has to come first, and what touches the record needs a started run. Along the way it
 * books the time spent in worlds and block types.
 */
#include "run/streaming/WorldStreamingController.h"

#include "animation/GameTime.h"
#include "core/util/Assert.h"
#include "core/util/StaticRandom.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/BossStageData.h"
#include "run/track/GadgetStageData.h"
#include "run/track/RunConfiguration.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "run/tutorials/RunnerTutorialsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void WorldStreamingController::Init(UniverseData* universe, EnvironmentShaderController* environment,
                                    CharacterPathKinematics* kinematics, RunnerController* runner) {
    universeData = universe;
    environmentShaderController = environment;
    characterPathKinematics = kinematics;
    runnerController = runner;
}

RunnerStateData& WorldStreamingController::Record() const {
    Assert::State(runnerController->runnerStateData != nullptr, "No run has been started");
    return *runnerController->runnerStateData;
}

bool WorldStreamingController::CanSpawnGadgets() const {
    return runnerController && runnerController->CanSpawnGadgets();
}

// The run ---------------------------------------------------------------------------------------------------------

void WorldStreamingController::StartRun(WorldData* startWorld, bool isBossFight) {
    // A tutorial wins over a boss fight here and skips the group that opens a run.
    if (Record().isRunnerTutorialActive)
        currentState = State::RunNormal;
    else
        currentState = isBossFight ? State::BossRunStart : State::RunStart;
    Reset(startWorld);
    timeOnWorldEnter = GameTime::time;
    timeOnBlockEnter = GameTime::time;
    // The clock was set just above, so this books the starting world with a duration of 0. It
    // needs `Reset` first, which sets the world.
    SetTimeInPreviousWorld(currentWorldData->Name());
}

void WorldStreamingController::ResetToStartPosition(bool resetRaceStart, bool isBossFight) {
    // Without `resetRaceStart` the run stays in its current state, and only the stages and the
    // block count begin again.
    if (resetRaceStart) currentState = isBossFight ? State::BossRunStart : State::RunStart;
    Reset(currentWorldData);
}

void WorldStreamingController::EndRun() {
    SetTimeInPreviousWorld(currentWorldData->Name());
    SetTimeInPreviousBlock(currentStage->CurrentLevelBlocksType());
}

void WorldStreamingController::Reset(WorldData* world) {
    currentStageIndex = 0;
    currentWorldData = world;
    // Zero means that no group is under way, so the next `EvaluateAndSet` doesn't go on counting
    // the old one.
    currentBlocksPerLevelBlocks = 0;
    Record().analyticsLastWorldName = currentWorldData->Name();
    ResetAllStages(*currentWorldData);
}

void WorldStreamingController::ResetAllStages(WorldData& world) {
    const auto reset = [](StageData* stage) {
        if (stage) stage->Reset();
    };
    // These stages belong to the universe, not to a world, and are reset along with World1.
    // Entering another world leaves their progress alone.
    if (world.world == Worlds::World1) {
        reset(universeData->benchmarkStage);
        reset(universeData->tutorialStage);
        reset(universeData->rooftopTutorialStage);
        reset(universeData->gadgetTutorialStage);
    }
    std::ranges::for_each(world.stages, reset);
    std::ranges::for_each(world.specialEventStages, reset);
    reset(world.bossStage);
}

void WorldStreamingController::SetTimeInPreviousWorld(const std::string& worldName) {
    if (runnerController->isInBenchmarkMode) return;
    // Booked in whole seconds, with the fraction dropped: 12.7 counts as 12. Block durations below
    // are in milliseconds, so 3.25 seconds count as 3250.
    Record().AddWorldDuration(worldName, static_cast<int>(GameTime::time - timeOnWorldEnter));
    timeOnWorldEnter = GameTime::time;
}

void WorldStreamingController::SetTimeInPreviousBlock(Types blockType) {
    if (runnerController->isInBenchmarkMode) return;
    Record().AddBlockDuration(blockType, static_cast<int>((GameTime::time - timeOnBlockEnter) * 1000));
    timeOnBlockEnter = GameTime::time;
}

// The next stage --------------------------------------------------------------------------------------------------

StageData* WorldStreamingController::GetNextWorldStage(int& blockCount, bool& isNormalStage) {
    if (StageData* tutorial = TryGetTutorialStage(blockCount, isNormalStage)) return tutorial;
    // Relies on the order of the `State` values. One inserted between these two would count as
    // part of the boss fight, and the same holds for the gadget range below.
    if (currentState >= State::BossRunStart && currentState <= State::BossPortal) {
        isNormalStage = false;
        return Record().bossStage;
    }
    if (currentState >= State::GadgetStart && currentState <= State::GadgetPortal) return Record().gadgetStage;

    ++blockCount;
    const StageData* finishing = GetCurrentStage();
    // The stage changes between groups, and not before its last block has been spawned. Until then
    // the same stage is returned again.
    if (DidRunThroughEnoughBlocksInLBS() && finishing && finishing->WasLastLevelBlockSpawned()) {
        GoToNextStage();
        if (CanSpawnGadgets()) currentState = State::GadgetIntro;
    }
    // Read again, because `GoToNextStage` may have moved the index.
    StageData* stage = GetCurrentStage();
    Assert::State(stage != nullptr, "Stage in {0} world config with index {1} is null", currentWorldData->Name(),
                  currentStageIndex);
    return stage;
}

StageData* WorldStreamingController::TryGetTutorialStage(int& blockCount, bool& isNormalStage) {
    if (!runnerController->CanStartTutorial()) return nullptr;
    RunnerTutorialsController& tutorials = *runnerController->runnerTutorialsController;
    const RunnerTutorialType type = tutorials.TryGetRunnerTutorialType();
    if (type == RunnerTutorialType::None) return nullptr;

    Record().didTutorialHappenDuringRun = true;
    ++blockCount;
    isNormalStage = false;
    const bool justFinished = tutorials.NextTutorialLevelBlock();

    if (type == RunnerTutorialType::Gadget) {
        Record().isRunnerGadgetTutorialActive = true;
        Record().isRunnerTutorialActive = true;
        tutorials.TryToStartTutorial();
        return universeData->gadgetTutorialStage;
    }
    // Apart from the gadget tutorial above, tutorials run in the main world.
    if (currentWorldData != universeData->mainWorld) return nullptr;
    const bool onRooftops = type == RunnerTutorialType::Rooftop;
    // This block still comes from the tutorial stage. The new index takes effect when the ordinary
    // stages go on.
    if (onRooftops && justFinished) currentStageIndex = StageIndexAfterRooftopTutorial;
    tutorials.TryToStartTutorial();
    return onRooftops ? universeData->rooftopTutorialStage : universeData->tutorialStage;
}

void WorldStreamingController::GoToNextStage() {
    // The last stage repeats as it is, so that its decks go on.
    if (currentStageIndex + 1 >= currentStageCollection->Count()) {
        // With 5 stages, index 4 stays at 4 without a reset, while index 3 moves to 4 and that
        // stage is reset. An index beyond the end is pulled back to the last stage.
        currentStageIndex = currentStageCollection->Count() - 1;
        return;
    }
    ++currentStageIndex;
    if (StageData* stage = GetCurrentStage()) stage->Reset();
}

StageData* WorldStreamingController::GetCurrentStage() const { return (*currentStageCollection)[currentStageIndex]; }

// The collection belongs to `currentWorldData`, and `Reset` doesn't touch the pointer. After a
// change of world, this is what points it at the new stages.
void WorldStreamingController::TrySetCollectionAndIndex(const StageData* stage) {
    if (stage)
        currentStageCollection = &currentWorldData->GetStageCollection(stage, currentStageIndex);
    else
        currentStageCollection = &currentWorldData->stages;
}

// The next group and block ----------------------------------------------------------------------------------------

void WorldStreamingController::EvaluateAndSet(StageData* stage) {
    currentStage = stage;
    // Within a group a call just counts one block on and keeps the type. A new type is drawn when
    // no group is under way or the last one is through.
    if (currentBlocksPerLevelBlocks != 0 && !DidRunThroughEnoughBlocksInLBS()) {
        ++currentBlockIndexInLevelBlocks;
        return;
    }
    if (!currentStage->CanSetNextLevelBlocksType()) return;
    // The type has to be set before the count is read below, since the count is that of the
    // current type. The state moves on last, because the type is computed from it: `RunStart`
    // first yields its opening group and then gives way.
    stage->SetCurrentLevelBlocksType(ComputeLevelBlockType(*stage));
    currentBlockIndexInLevelBlocks = 1;
    currentBlocksPerLevelBlocks = stage->GetCurrentLevelBlocksCount();
    SwitchCurrentState();
}

LevelBlockType WorldStreamingController::ComputeLevelBlockType(StageData& stage) {
    switch (currentState) {
    case State::RunStart:
        wasGadgetWorldRecentlyVisited = false;
        return Types::RunStart;
    case State::BossRunStart:
    case State::GadgetStart:
        // Remembered until `DrawLevelBlockType` draws a Basic group or an ordinary run starts.
        // Meanwhile `GetNextBlockType` gets false as its last argument.
        wasGadgetWorldRecentlyVisited = true;
        return Types::RunStart;
    case State::RunNormal:
        return DrawLevelBlockType(stage);
    case State::RacePortalTransition:
        return Types::PortalTransition;
    case State::BossNormal:
        return Types::Boss;
    case State::BossPortal:
    case State::GadgetPortal:
        return Types::Portal;
    case State::GadgetNormal:
        return Types::Basic;
    case State::GadgetCheckpoint:
        return Types::Checkpoint;
    case State::GadgetSpecial:
        return Types::Special;
    case State::GadgetIntro:
        return Types::GadgetIntro;
    }
    return Types::Basic;
}

LevelBlockType WorldStreamingController::DrawLevelBlockType(const StageData& stage) {
    Types type = Types::None;
    // A type fixed by the stage goes before the draw and leaves `wasGadgetWorldRecentlyVisited` as
    // it is.
    if (stage.DoesStageHaveSpecificType(type)) return type;

    const bool canSpawnPortals =
        !runnerController->specialEventsManager->isPlayerInSpecialEventRunner && Record().unlockedWorlds.Count() > 1;
    RunConfiguration& chances = *runnerController->runConfiguration;
    type = chances.GetNextBlockType(stage.playerSpeed, canSpawnPortals, !wasGadgetWorldRecentlyVisited);
    if (type == Types::Basic) wasGadgetWorldRecentlyVisited = false;
    return type;
}

void WorldStreamingController::SwitchCurrentState() {
    switch (currentState) {
    case State::RunStart:
        currentState = CanSpawnGadgets() ? State::GadgetIntro : State::RunNormal;
        break;
    case State::RacePortalTransition:
    case State::GadgetIntro:
        currentState = State::RunNormal;
        break;
    case State::BossRunStart:
        currentState = State::BossNormal;
        break;
    case State::GadgetStart:
        currentState = State::GadgetNormal;
        break;
    case State::GadgetNormal:
        // The checkpoint group is optional. With one, a gadget run goes Start, Normal, Checkpoint,
        // Special, Portal, and then swings between Special and Portal until the state is set from
        // elsewhere.
        currentState =
            currentStage->checkpointLevelBlockItems.IsValid() ? State::GadgetCheckpoint : State::GadgetSpecial;
        break;
    case State::GadgetCheckpoint:
    case State::GadgetPortal:
        currentState = State::GadgetSpecial;
        break;
    case State::GadgetSpecial:
        currentState = State::GadgetPortal;
        break;
    // These states last until something other than a finished group changes them.
    case State::RunNormal:
    case State::BossNormal:
    case State::BossPortal:
        break;
    }
}

LevelBlockData* WorldStreamingController::GetNextLevelBlock(int previousStageIndex, const LevelBlockBehaviour* previous,
                                                            StageData* worldStage, bool isNormalStage,
                                                            Types overrideType) {
    Assert::NotNull(worldStage, "worldStage");
    const bool isCheckpoint = std::ranges::count(CheckpointTypes, overrideType) > 0;
    // Blocks are chained within one normal stage. After a change of stage, the block comes from
    // the new stage by its type.
    const bool mayChain = !isCheckpoint && isNormalStage && previousStageIndex == currentStageIndex;
    // A successor is taken at random and without regard to `overrideType`.
    if (mayChain && previous && previous->levelBlock && !previous->levelBlock->sucessors.empty())
        return StaticRandom::NextElement(previous->levelBlock->sucessors);
    return worldStage->GetLevelBlock(overrideType);
}

// Other worlds ----------------------------------------------------------------------------------------------------

void WorldStreamingController::SwitchToNewWorld(WorldData* newWorld, bool runStart, bool resetSpeed, int currentSpeed) {
    Assert::NotNull(newWorld, "newWorld");
    currentState = runStart ? State::RunStart : State::RacePortalTransition;

    RunnerStateData& record = Record();
    // Compared before the record is overwritten. Going from A to B remembers A; going back from B
    // to A leaves no previous world.
    const bool returns = record.previousWorld.Get() == newWorld;
    record.previousWorld = returns ? nullptr : currentWorldData.Get();
    record.currentWorld = newWorld;
    // Has to come before `Reset`, which replaces the world whose time is booked here.
    SetTimeInPreviousWorld(currentWorldData->Name());

    Reset(newWorld);
    const int speed = resetSpeed ? newWorld->playerMinimumSpeed : currentSpeed;
    const Stages& stages = newWorld->stages;
    // Runs after `Reset`, whose index 0 stays when no stage has exactly this speed. With stages at
    // 12, 14 and 16, a speed of 14 gives index 1 and 15 gives 0.
    const auto found =
        std::ranges::find_if(stages, [&](StageData* stage) { return stage && stage->playerSpeed == speed; });
    if (found != stages.end()) currentStageIndex = static_cast<int>(found - stages.begin());
    ApplyEnvironmentConfig(newWorld->environmentConfig);
}

void WorldStreamingController::SwitchToGadgetStage(WorldData* gadgetWorld, int currentSpeed,
                                                   GadgetStageData* forcedStage) {
    Assert::NotNull(gadgetWorld, "gadgetWorld");
    GadgetStageData* stage = forcedStage;
    if (!stage && gadgetWorld->IsValid()) stage = dynamic_cast<GadgetStageData*>(gadgetWorld->stages[0].Get());
    // Without a gadget stage the run goes on unchanged, as nothing has been set up to here.
    if (!stage) return;

    // Kept because `SwitchToNewWorld` replaces the current world and may clear `previousWorld`.
    // The record gets it back below, so that it names the world that was left.
    const Ref<WorldData> left = currentWorldData;
    SwitchToNewWorld(gadgetWorld, false, false, stage->playerSpeed);
    runnerController->runnerGadgetsController->SetGadgetStageLength(stage->gadgetStageLength,
                                                                    stage->gadgetStageChaseLength);
    RunnerStateData& record = Record();
    record.previousWorld = left;
    record.speedAtPreviousWorldEnter = currentSpeed;
    record.gadgetStage = stage;
    // Set last, since `SwitchToNewWorld` has put the state on `RacePortalTransition`.
    currentState = State::GadgetStart;
}

void WorldStreamingController::TriggerHeadStart() {
    SetTimeInPreviousWorld(currentWorldData->Name());
    Reset(Record().currentWorld);
    // Has to follow `Reset`, which sets the index to 0.
    currentStageIndex = WorldData::HeadStartStageIndex;
    ApplyEnvironmentConfig(currentWorldData->environmentConfig);
}

void WorldStreamingController::ApplyEnvironmentConfig(const EnvironmentConfig& config) {
    environmentShaderController->ApplyEnvironmentConfig(config, true);
    // The camera settings come from the current world and not from `config`, so the world must
    // have been switched before this is called.
    runnerController->cameraFollowPlayer->ApplyCameraFollowPlayerConfig(currentWorldData->cameraFollowPlayerConfig);
    runnerController->SwitchEnvironmentConfig();
}

}
