#pragma once

#include <array>

#include "run/track/LevelBlockData.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class EnvironmentShaderController;
class GadgetStageData;
class LevelBlockBehaviour;
class RunnerController;
class RunnerStateData;
class StageData;
class UniverseData;
class WorldData;
struct EnvironmentConfig;

/// Decides which block comes next: it keeps the current world and stage, and the kind of group that is due. The run
/// controller owns it, and for each new block calls `GetNextWorldStage`, then `EvaluateAndSet` unless a checkpoint is
/// due, then `GetNextLevelBlock`.
class WorldStreamingController : public Engine::Object {
public:
    using Types = LevelBlockData::Types;
    using Stages = Engine::List<Engine::Ref<StageData>>;

    enum class State : int {
        RunStart,
        RunNormal,
        RacePortalTransition,
        BossRunStart,
        BossNormal,
        BossPortal,
        GadgetStart,
        GadgetNormal,
        GadgetCheckpoint,
        GadgetSpecial,
        GadgetPortal,
        GadgetIntro,
    };

    static constexpr std::array CheckpointTypes{Types::Checkpoint, Types::TeamworkCheckpoint};

    void Init(UniverseData* universe, EnvironmentShaderController* environment, CharacterPathKinematics* kinematics,
              RunnerController* runner);

    void StartRun(WorldData* startWorld, bool isBossFight);
    void ResetToStartPosition(bool resetRaceStart, bool isBossFight);
    void EndRun();

    /// Raises the block count for blocks of normal running and of tutorials. Throws if the world's list has a hole.
    StageData* GetNextWorldStage(int& blockCount, bool& isNormalStage);
    /// Counts a block towards the current group, or opens the next group.
    void EvaluateAndSet(StageData* stage);
    /// Throws ArgumentNullError without a stage.
    LevelBlockData* GetNextLevelBlock(int previousStageIndex, const LevelBlockBehaviour* previous,
                                      StageData* worldStage, bool isNormalStage, Types overrideType);
    /// Goes on from that stage of the current world. Without one, the world's normal stages go on where they are.
    void TrySetCollectionAndIndex(const StageData* stage);

    /// Starts at the world's stage of that speed, or at its first.
    void SwitchToNewWorld(WorldData* newWorld, bool runStart, bool resetSpeed, int currentSpeed);
    /// Does nothing if no stage is forced and the world's first is no gadget stage.
    void SwitchToGadgetStage(WorldData* gadgetWorld, int currentSpeed, GadgetStageData* forcedStage = nullptr);
    void SwitchToBossPortal() { currentState = State::BossPortal; }
    void SwitchToGadgetIntro() { currentState = State::GadgetIntro; }
    void TriggerHeadStart();

    /// Both add the time since their last call to the run record. A benchmark run books nothing.
    void SetTimeInPreviousWorld(const std::string& worldName);
    void SetTimeInPreviousBlock(Types blockType);

    State CurrentState() const { return currentState; }
    void SetCurrentState(State state) { currentState = state; }
    WorldData* CurrentWorldData() const { return currentWorldData; }
    void SetCurrentWorldData(WorldData* world) { currentWorldData = world; }
    int CurrentStageIndex() const { return currentStageIndex; }
    /// The stage that was evaluated last, which may be a tutorial, boss or gadget stage.
    StageData* CurrentStage() const { return currentStage; }
    /// The stage at the current index. Throws if there is none.
    StageData* GetCurrentStage() const;
    const Stages& GetCurrentStageCollection() const { return *currentStageCollection; }
    bool DidRunThroughEnoughBlocksInLBS() const {
        return currentBlockIndexInLevelBlocks >= currentBlocksPerLevelBlocks;
    }
    bool CanSpawnGadgets() const;

private:
    static constexpr int StageIndexAfterRooftopTutorial = 2;

    RunnerStateData& Record() const;
    void Reset(WorldData* world);
    void ResetAllStages(WorldData& world);
    StageData* TryGetTutorialStage(int& blockCount, bool& isNormalStage);
    void GoToNextStage();
    Types ComputeLevelBlockType(StageData& stage);
    Types DrawLevelBlockType(const StageData& stage);
    void SwitchCurrentState();
    void ApplyEnvironmentConfig(const EnvironmentConfig& config);

    Engine::Wired<RunnerController> runnerController;
    Engine::Ref<UniverseData> universeData;
    Engine::Wired<EnvironmentShaderController> environmentShaderController;
    Engine::Wired<CharacterPathKinematics> characterPathKinematics;

    State currentState = State::RunStart;
    Engine::Ref<WorldData> currentWorldData;
    Engine::Wired<const Stages> currentStageCollection;
    Engine::Ref<StageData> currentStage;
    int currentStageIndex = 0;
    bool wasGadgetWorldRecentlyVisited = false; // no rooftops until a base group has come
    int currentBlockIndexInLevelBlocks = 10;
    int currentBlocksPerLevelBlocks = 0;
    float timeOnWorldEnter = 0; // seconds of the game clock
    float timeOnBlockEnter = 0;
};

}
