/*
 * Draws the type of the next group of blocks and the kind of the next checkpoint, with chances
 * that grow on each miss. `Init` has to come before the first draw, as it copies the start chances
 * into the current ones. `EndRun` puts the portal chance back to its start, and the teamwork
 * chance only if such a checkpoint came; the special chance and the previous type stay as they
 * are.
 */
#include "run/track/RunConfiguration.h"

#include "engine/maths/Random.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

// A chance of 0 or less never succeeds and one above 100 always does, so growing chances need no
// upper limit.
static bool DrawPercent(float chance) { return Random::Range(0.0f, 100.0f) < chance; }

void LevelBlocksConfiguration::Init() {
    if (inited) return;
    inited = true;
    currentChance = startChance;
}

// A speed outside the list returns before the draw and leaves the chance alone. With a start of
// 20, an increase of 15 and a base of 10, two misses give 35 and then 50, and a success drops it
// to 10.
bool LevelBlocksConfiguration::EvaluateCondition(int speed) {
    if (!levelArray.Contains(speed)) return false;
    const bool success = DrawPercent(currentChance);
    currentChance = success ? baseChance : currentChance + chanceIncrease;
    return success;
}

void CheckpointConfiguration::Init() {
    if (inited) return;
    inited = true;
    teamworkCurrentChance = teamworkStartChance;
    didSpawnTeamworkCheckpoint = false;
}

void CheckpointConfiguration::TryReset() {
    if (!didSpawnTeamworkCheckpoint) return;
    didSpawnTeamworkCheckpoint = false;
    teamworkCurrentChance = teamworkStartChance;
}

// With positions {5} and a repeat of 8, one is due at 5, and after a checkpoint there again at 13,
// since 13 - 5 reaches 8.
bool CheckpointConfiguration::CanSpawnCheckpoint(int lastBlockIndex, int lastCheckpointBlockIndex) const {
    return checkpointPositions.Contains(lastBlockIndex) ||
           lastBlockIndex - lastCheckpointBlockIndex >= repeatablePosition;
}

LevelBlockType CheckpointConfiguration::GetCheckpointType() {
    // No draw takes place here, so the chance rests until `TryReset`.
    if (didSpawnTeamworkCheckpoint) return LevelBlockType::Checkpoint;
    if (!DrawPercent(teamworkCurrentChance)) {
        teamworkCurrentChance += teamworkChanceIncrease;
        return LevelBlockType::Checkpoint;
    }
    didSpawnTeamworkCheckpoint = true;
    teamworkCurrentChance = teamworkBaseChance;
    return LevelBlockType::TeamworkCheckpoint;
}

void RunConfiguration::Init() {
    portalConfiguration.Init();
    specialConfiguration.Init();
    checkpointConfiguration.Init();
}

void RunConfiguration::EndRun() {
    portalConfiguration.EndRun();
    checkpointConfiguration.TryReset();
}

// `EvaluateCondition` stands last in both tests because it changes the chance: a type that is
// barred does not gain from the miss. Portals go first, so with chances of 30 and 20 a special
// group comes in 0.7 * 20 = 14 percent of calls that allow both.
LevelBlockType RunConfiguration::GetNextBlockType(int speed, bool canSpawnPortals, bool canSpawnSpecial) {
    if (canSpawnPortals && previousType != Types::Portal && portalConfiguration.EvaluateCondition(speed))
        previousType = Types::Portal;
    else if (canSpawnSpecial && previousType != Types::Special && specialConfiguration.EvaluateCondition(speed))
        previousType = Types::Special;
    else
        previousType = Types::Basic;
    return previousType;
}

bool RunConfiguration::CanSpawnCheckpoint(int lastLevelBlockIndex, int lastCheckpointLevelBlockIndex) const {
    return checkpointConfiguration.CanSpawnCheckpoint(lastLevelBlockIndex, lastCheckpointLevelBlockIndex);
}

LevelBlocksConfiguration* RunConfiguration::GetConfigurationFromType(Types type) {
    if (type == Types::Special) return &specialConfiguration;
    return type == Types::Portal ? &portalConfiguration : nullptr;
}

LevelBlocksConfiguration& RunConfiguration::RuleFor(Types type) {
    LevelBlocksConfiguration* rule = GetConfigurationFromType(type);
    if (!rule) throw ArgumentError("only special and portal blocks have a chance");
    return *rule;
}

// With `toBase` the given chance is ignored. Either value lasts only until the next draw changes
// it.
void RunConfiguration::SetChance(Types type, float chance, bool toBase) {
    LevelBlocksConfiguration& rule = RuleFor(type);
    rule.currentChance = toBase ? rule.baseChance : chance;
}

float RunConfiguration::GetCurrentChance(Types type) { return RuleFor(type).currentChance; }

void RunConfiguration::Register() {
    RecordClass<LevelBlocksConfiguration>("LevelBlocksConfiguration")
        .Field("LevelArray", &LevelBlocksConfiguration::levelArray)
        .Field("BaseChance", &LevelBlocksConfiguration::baseChance)
        .Field("StartChance", &LevelBlocksConfiguration::startChance)
        .Field("ChanceIncrease", &LevelBlocksConfiguration::chanceIncrease);
    RecordClass<CheckpointConfiguration>("CheckpointConfiguration")
        .Field("CheckpointPositions", &CheckpointConfiguration::checkpointPositions)
        .Field("RepeatablePosition", &CheckpointConfiguration::repeatablePosition)
        .Field("TeamworkBaseChance", &CheckpointConfiguration::teamworkBaseChance)
        .Field("TeamworkStartChance", &CheckpointConfiguration::teamworkStartChance)
        .Field("TeamworkChanceIncrease", &CheckpointConfiguration::teamworkChanceIncrease);
    Class<RunConfiguration, Asset>("RunConfiguration")
        .Field("PortalConfiguration", &RunConfiguration::portalConfiguration)
        .Field("SpecialConfiguration", &RunConfiguration::specialConfiguration)
        .Field("CheckpointConfiguration", &RunConfiguration::checkpointConfiguration);
}

}
