/*
 * Applies the rules by which worlds are rebuilt, finished and unlocked, and counts upgrades for
 * them. The world data must be set before the state is loaded, since FitToWorlds and the counts
 * rest on it. A world runs through a cycle: UpgradeAttraction until all is built, FinishWorld once
 * the boss is beaten, which moves on to the next world as locked, then
 * MarkCurrentWorldIndexAsUnlocked. Changes of progress end in SaveToPrefs, except
 * ResetAttractionLevels, which leaves saving to its caller.
 */
#include "user/progress/BuilderStateLogic.h"

#include <algorithm>
#include <numeric>

#include "core/prefs/UserPrefs.h"

namespace Brenvik::Velmora {

using WorldState = Model::BuilderState::WorldState;

// Loading and saving

void BuilderStateLogic::InitWithMetaData(std::vector<WorldMetaData> metaData) {
    // Has to precede loading, because FitToWorlds does nothing while there are no worlds.
    worlds = std::move(metaData);
    LoadFromPrefs();
}

void BuilderStateLogic::LoadFromPrefs() {
    state = {};
    // A fresh state is Locked by default, but a new player starts in an open world. It is set
    // before reading, so that a saved value replaces it and a missing one does not.
    state.currentWorldState = WorldState::Unlocked;
    const std::string text = UserPrefs::GetString(PrefKey);
    try {
        // When FromJson returns false, the values it could read stay in force, and only the text
        // as a whole is marked as unreadable.
        if (!text.empty() && !state.FromJson(text)) UserPrefs::KeepUnreadable(PrefKey);
    } catch (const Engine::FormatError&) {
        UserPrefs::KeepUnreadable(PrefKey);
    }
    FitToWorlds();
}

void BuilderStateLogic::SaveToPrefs() const { UserPrefs::SetString(PrefKey, state.ToJson()); }

void BuilderStateLogic::RestoreState(const Model::BuilderState& backendState) {
    onRestoreStart();
    state.ApplyState(backendState);
    FitToWorlds();
    SaveToPrefs();
    // A restored state may have everything built and the boss beaten while a further world exists.
    // It then moves on here, before onRestoreEnd, so listeners see the final state.
    if (CanUnlockNewWorld()) FinishWorld();
    onRestoreEnd();
}

void BuilderStateLogic::FitToWorlds() {
    // With no worlds the upper limit below would be -1, and std::clamp requires that it is not
    // less than the lower one.
    if (WorldsCount() == 0) return;
    state.currentWorldIndex = std::clamp(state.currentWorldIndex, 0, WorldsCount() - 1);
    // Uses the index corrected just above, as the selected world may not lie beyond the current
    // one. With 3 worlds, a saved 5 and 4 become 2 and 2.
    state.selectedWorldIndex = std::clamp(state.selectedWorldIndex, 0, state.currentWorldIndex);
    // While a world is locked the one before it is shown, and the first has none.
    if (state.currentWorldIndex == 0) state.currentWorldState = WorldState::Unlocked;

    std::vector<int>& levels = state.currentAttractionLevels;
    // Added attractions start at level 0 and surplus ones are dropped. This must come before the
    // loop, which takes its count from this list.
    levels.resize(worlds[state.currentWorldIndex].attractionLevelsCount.size());
    for (int attraction = 0; attraction < AttractionsCount(); ++attraction)
        levels[attraction] = std::max(0, std::min(levels[attraction], GetAttractionUpgradesCount(attraction)));
}

// Counting

int BuilderStateLogic::GetAttractionUpgradesCount(int attraction) const {
    // The levels include level 0, nothing built, so 4 levels mean 3 upgrades and a highest index
    // of 3. An index out of range throws std::out_of_range.
    return worlds.at(state.currentWorldIndex).attractionLevelsCount.at(attraction) - 1;
}

bool BuilderStateLogic::IsAttractionFullyBuild(int attraction) const {
    return GetAttractionLevelIndex(attraction) >= GetAttractionUpgradesCount(attraction);
}

// True for an empty list as well, so callers that need a real world check for one separately.
bool BuilderStateLogic::IsAllAttractionsFullyBuild() const {
    for (int attraction = 0; attraction < AttractionsCount(); ++attraction)
        if (!IsAttractionFullyBuild(attraction)) return false;
    return true;
}

// Covers the worlds from first up to but not including end, cut off at the number of worlds. A
// world with level counts 4 and 3 adds 3 + 2 = 5.
int BuilderStateLogic::UpgradesOfWorlds(int first, int end) const {
    int upgrades = 0;
    for (int world = first; world < std::min(end, WorldsCount()); ++world)
        for (int levels : worlds[world].attractionLevelsCount) upgrades += levels - 1;
    return upgrades;
}

// A level index equals the number of upgrades made, so their sum is the count. An empty list gives
// 0.
int BuilderStateLogic::GetCurrentWorldsCompletedUpgradesCount() const {
    return std::reduce(state.currentAttractionLevels.begin(), state.currentAttractionLevels.end());
}

// Worlds before the current one count as complete. With 5 upgrades in the first world and levels 2
// and 1 in the second, the result is 8.
int BuilderStateLogic::GetAllWorldsCompletedUpgradesCount() const {
    return UpgradesOfWorlds(0, state.currentWorldIndex) + GetCurrentWorldsCompletedUpgradesCount();
}

int BuilderStateLogic::GetTotalRemainingUpgradesCount() const {
    return GetAllWorldsUpgradesCount() - GetAllWorldsCompletedUpgradesCount();
}

// The last world yields itself, which FinishWorld takes as the sign that there is nothing to
// advance to.
int BuilderStateLogic::GetNewWorldIndex(int world) const { return std::min(world + 1, WorldsCount() - 1); }

bool BuilderStateLogic::CanUnlockNewWorld() const {
    return IsAllAttractionsFullyBuild() && state.isBossDefeated && state.currentWorldIndex < WorldsCount() - 1;
}

bool BuilderStateLogic::IsBossFightAvailable() const {
    const int world = CurrentWorldIndex();
    return world < WorldsCount() && worlds[world].hasBossFight && !state.isBossDefeated;
}

// The check for a locked world is needed because isBossDefeated stays true from FinishWorld until
// the next world is unlocked. Without it, arriving at the last world would already count as having
// beaten its boss.
bool BuilderStateLogic::AllBossesDefeated() const {
    return CurrentWorldIndex() + 1 == WorldsCount() && state.isBossDefeated && !MustUnlockWorld();
}

// Progress

void BuilderStateLogic::UpgradeAttraction(int attraction) {
    if (IsAttractionFullyBuild(attraction)) return;
    ++state.currentAttractionLevels[attraction];
    // The last upgrade makes the boss fight possible, and that belongs to the current world, so an
    // older selected world is left.
    if (IsAllAttractionsFullyBuild()) state.selectedWorldIndex = state.currentWorldIndex;
    SaveToPrefs();
}

void BuilderStateLogic::SetSelectedWorld(int world) {
    // The caller keeps the index between 0 and the current world; FitToWorlds applies that range
    // again at the next load or restore.
    state.selectedWorldIndex = world;
    SaveToPrefs();
}

bool BuilderStateLogic::FinishWorld() {
    if (!IsAllAttractionsFullyBuild()) return false;
    const int next = GetNewWorldIndex(state.currentWorldIndex);
    const bool advances = next != state.currentWorldIndex;
    // Also set and saved in the last world, where the method returns false because no world
    // follows.
    state.isBossDefeated = true;
    if (advances) {
        state.currentWorldIndex = next;
        state.selectedWorldIndex = next;
        state.currentWorldState = WorldState::Locked;
        state.isBossIntroduced = false;
        // Must follow the change of index, since the number of attractions is taken from the new
        // current world.
        ResetAttractionLevels(false);
    }
    SaveToPrefs();
    return advances;
}

// With finalLevels an attraction of 4 levels gets 3, otherwise 0. The list stays empty when the
// index is past the last world.
void BuilderStateLogic::ResetAttractionLevels(bool finalLevels) {
    state.currentAttractionLevels.clear();
    if (IsAllWorldsFullyBuild()) return;
    for (int levels : worlds[state.currentWorldIndex].attractionLevelsCount)
        state.currentAttractionLevels.push_back(finalLevels ? levels - 1 : 0);
}

void BuilderStateLogic::MarkCurrentWorldIndexAsUnlocked() {
    state.currentWorldState = WorldState::Unlocked;
    // The flag still referred to the world before; from here on it stands for the boss of this
    // one.
    state.isBossDefeated = false;
    SaveToPrefs();
}

void BuilderStateLogic::MarkBossIntroduced() {
    state.isBossIntroduced = true;
    SaveToPrefs();
}

}
