#pragma once

#include "engine/objects/Callbacks.h"
#include "user/progress/BuilderStateModel.h"

namespace Brenvik::Velmora {

/// The rules of the builder's progress, which it owns and writes to the preferences with every change. What is loaded
/// or restored is fitted to the worlds and attractions that exist. `attraction` is an index within the current world.
class BuilderStateLogic {
public:
    static constexpr const char* PrefKey = "Builder.State";

    /// What there is to restore in a world.
    struct WorldMetaData {
        std::vector<int> attractionLevelsCount;
        bool hasBossFight = false;
    };

    // The worlds that are spawned belong to the old progress, and go before it does.
    Engine::CallbackList<> onRestoreStart, onRestoreEnd;

    void InitWithMetaData(std::vector<WorldMetaData> metaData);
    void LoadFromPrefs();
    void SaveToPrefs() const;
    /// Replaces the whole progress.
    void RestoreState(const Model::BuilderState& backendState);

    const Model::BuilderState& State() const { return state; }
    int CurrentWorldIndex() const { return state.currentWorldIndex; }
    int SelectedWorldIndex() const { return state.selectedWorldIndex; }
    int WorldsCount() const { return static_cast<int>(worlds.size()); }
    int AttractionsCount() const { return static_cast<int>(state.currentAttractionLevels.size()); }
    bool MustUnlockWorld() const { return state.currentWorldState == Model::BuilderState::WorldState::Locked; }
    bool MustIntroduceBoss() const { return !state.isBossIntroduced; }

    int GetAttractionLevelIndex(int attraction) const { return state.currentAttractionLevels.at(attraction); }
    int GetAttractionUpgradesCount(int attraction) const;
    bool IsAttractionFullyBuild(int attraction) const;
    bool IsAllAttractionsFullyBuild() const;
    bool IsAllWorldsFullyBuild() const { return state.currentWorldIndex >= WorldsCount(); }
    int GetCurrentWorldUpgradesCount() const {
        return UpgradesOfWorlds(state.currentWorldIndex, state.currentWorldIndex + 1);
    }
    int GetCurrentWorldsCompletedUpgradesCount() const;
    int GetAllWorldsUpgradesCount() const { return UpgradesOfWorlds(0, WorldsCount()); }
    int GetAllWorldsCompletedUpgradesCount() const;
    int GetTotalRemainingUpgradesCount() const;
    int GetNewWorldIndex(int world) const;
    bool CanUnlockNewWorld() const;
    bool IsBossFightAvailable() const;
    /// Whether the next run leads to the boss.
    bool IsBossFight() const { return IsAllAttractionsFullyBuild() && IsBossFightAvailable(); }
    bool AllBossesDefeated() const;

    /// The caller has paid for it.
    void UpgradeAttraction(int attraction);
    void SetSelectedWorld(int world);
    /// The boss is beaten. True when the next world is now the current one, still locked.
    bool FinishWorld();
    void ResetAttractionLevels(bool finalLevels);
    void MarkCurrentWorldIndexAsUnlocked();
    void MarkBossIntroduced();

private:
    int UpgradesOfWorlds(int first, int end) const;
    void FitToWorlds();

    Model::BuilderState state;
    std::vector<WorldMetaData> worlds;
};

}
