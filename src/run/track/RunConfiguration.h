#pragma once

#include "run/track/LevelBlockData.h"

namespace Brenvik::Velmora {

/// The chance that the next group of blocks is of one special type. Chances are in percent.
struct LevelBlocksConfiguration {
    LevelBlockData::Types type = LevelBlockData::Types::None;
    Engine::List<int> levelArray{}; // the running speeds at which the type may come
    float baseChance = 0;           // after a success
    float startChance = 0;
    float chanceIncrease = 0; // after each miss
    float currentChance = 0;
    bool inited = false;

    /// Only the first call does anything.
    void Init();
    bool EvaluateCondition(int speed);
    void EndRun() { currentChance = startChance; }
    void ResetToBase() { currentChance = baseChance; }
};

/// When checkpoints are due, and which of them holds a friend to free. Chances are in percent.
struct CheckpointConfiguration {
    Engine::List<int> checkpointPositions; // counts of blocks
    int repeatablePosition = 0;            // one is also due when so many blocks have passed since the last
    float teamworkBaseChance = 0;
    float teamworkStartChance = 0;
    float teamworkChanceIncrease = 0;
    float teamworkCurrentChance = 0;
    bool didSpawnTeamworkCheckpoint = false;
    bool inited = false;

    /// Only the first call does anything.
    void Init();
    void TryReset();
    bool CanSpawnCheckpoint(int lastBlockIndex, int lastCheckpointBlockIndex) const;
    /// A run holds one teamwork checkpoint at most.
    LevelBlockData::Types GetCheckpointType();
    void TeamworkCheckpointNext() { teamworkCurrentChance = 100; }
};

/// The chance rules for portals, rooftop stretches and checkpoints. What they have drawn carries over from run to run.
class RunConfiguration : public Engine::Asset {
public:
    using Types = LevelBlockData::Types;

    LevelBlocksConfiguration portalConfiguration{.type = Types::Portal};
    LevelBlocksConfiguration specialConfiguration{.type = Types::Special};
    CheckpointConfiguration checkpointConfiguration;

    void Init();
    void EndRun();

    /// `Portal`, `Special` or `Basic`. Neither of the first two comes twice in a row.
    Types GetNextBlockType(int speed, bool canSpawnPortals, bool canSpawnSpecial);
    bool CanSpawnCheckpoint(int lastLevelBlockIndex, int lastCheckpointLevelBlockIndex) const;
    Types GetNextCheckpointType() { return checkpointConfiguration.GetCheckpointType(); }
    void SpawnTeamworkCheckpointNext() { checkpointConfiguration.TeamworkCheckpointNext(); }

    /// None for a type other than `Special` or `Portal`.
    LevelBlocksConfiguration* GetConfigurationFromType(Types type);
    /// Both throw ArgumentError for a type other than `Special` or `Portal`.
    void SetChance(Types type, float chance, bool toBase);
    float GetCurrentChance(Types type);

    static void Register();

private:
    LevelBlocksConfiguration& RuleFor(Types type);

    Types previousType = Types::Basic;
};

}
