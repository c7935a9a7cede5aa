#pragma once

#include <array>
#include <memory>

#include "run/track/LevelBlockData.h"
#include "run/track/LevelBlocks.h"
#include "run/track/notation/StageLayout.h"

namespace Brenvik::Velmora {

/// One running speed of a world with its groups of blocks. It deals group by group, and remembers where it is until it
/// is reset.
class StageData : public Engine::Asset {
public:
    using Types = LevelBlockData::Types;

    int playerSpeed = 0;
    /// Unless it is `None`, every group after the run start is the one of this type.
    Types specificStageType = Types::None;
    /// Fills the groups from blocks in the notation: see `LayOut`.
    StageLayout layout;

    LevelBlocks levelBlockItems;       // the base group, which stands in for every empty one
    LevelBlocks unusedLevelBlockItems; // parked: never dealt
    LevelBlocks runStartLevelBlockItems;
    LevelBlocks checkpointLevelBlockItems;
    LevelBlocks teamworkCheckpointLevelBlockItems;
    LevelBlocks portalLevelBlockItems;
    LevelBlocks portalOutroLevelBlockItems;
    LevelBlocks bossLevelBlockNormalItems;
    LevelBlocks bossLevelBlockQteIntroItems;
    LevelBlocks specialLevelBlockIntroItems;
    LevelBlocks specialLevelBlockNormalItems;
    LevelBlocks specialLevelBlockOutroItems;
    LevelBlocks gadgetLevelIntroItems;

    struct NamedGroup {
        LevelBlocks StageData::* group;
        const char* name;
    };
    static const std::array<NamedGroup, 13> NamedLevelBlocks;

    /// Fills the groups from the layout, the first time that it is called: a run pays only for the stages that it may
    /// meet. Throws ContentError for a block that can't be laid out.
    void LayOut();
    /// Lays out every block of theirs, which otherwise waits until it is dealt.
    void LayOutBlocks();
    void Reset();
    /// Calls `visit` with each group, in the order of `NamedLevelBlocks`.
    template <class Visit> void IterateLevelBlocks(bool skipUnusedAndTest, Visit visit) {
        for (const NamedGroup& named : NamedLevelBlocks)
            if (!skipUnusedAndTest || named.group != &StageData::unusedLevelBlockItems) visit(this->*named.group);
    }

    /// The group that the next block of this type comes from. Rooftop and boss stretches have own first or last groups.
    LevelBlocks& GetBlocksForType(Types type);
    LevelBlocks& GetCurrentLevelBlocks();
    LevelBlocks& GetLevelBlockList() { return levelBlockItems; }
    /// Deals the next block. One of an override type doesn't count towards the current group. Gives none only when the
    /// base group is empty.
    LevelBlockData* GetLevelBlock(Types overrideType);

    Types CurrentLevelBlocksType() const { return currentLevelBlocksType; }
    void SetCurrentLevelBlocksType(Types type);
    bool CanSetNextLevelBlocksType() const;
    /// Whether a group that counts towards the stage is dealt to its end, so that the next stage is due.
    bool WasLastLevelBlockSpawned() const;
    static bool DoesCountTowardsIndex(Types type);
    bool DoesStageHaveSpecificType(Types& type) const;
    int GetCurrentLevelBlocksCount() const { return currentLevelBlocks ? currentLevelBlocks->numberOfLevels : 0; }
    /// The position of the next block within the current group, counted from 1.
    int GetCurrentLevelBlocksIndex() const { return currentLevelBlocksIndex; }

    static void Register();

private:
    int currentLevelBlocksIndex = 1;
    Types currentLevelBlocksType = Types::Basic;
    LevelBlocks* currentLevelBlocks = nullptr;
    bool isLaidOut = false;
    std::shared_ptr<LaidBlocks> laidOut; // the blocks and placeables that the layout made
};

}
