/*
 * Keeps a stage's place in its groups of blocks and picks the group that supplies the next one.
 * SetCurrentLevelBlocksType starts a stretch at index 1, each GetLevelBlock without an override
 * moves the index on, and CanSetNextLevelBlocksType turns true once the index has passed the
 * group's numberOfLevels. When the group that is due isn't valid, the base group deals in its
 * place. LayOut ends with a Reset, so it belongs before the dealing and not in the middle of a
 * stretch.
 */
#include "run/track/StageData.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/setpieces/boss/BossData.h"
#include "run/track/BossStageData.h"
#include "run/track/GadgetStageData.h"
#include "run/track/notation/BlockLayout.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Reset reaches the groups through this table by way of IterateLevelBlocks, so a group that isn't
// listed would keep its old state. The size must match the entries: a larger one leaves null
// member pointers at the end, which IterateLevelBlocks would follow.
const std::array<StageData::NamedGroup, 13> StageData::NamedLevelBlocks{{
    {&StageData::levelBlockItems, "Base levels(Active)"},
    {&StageData::unusedLevelBlockItems, "Base levels(Inactive)"},
    {&StageData::specialLevelBlockIntroItems, "Special intro levels"},
    {&StageData::specialLevelBlockNormalItems, "Special normal levels"},
    {&StageData::specialLevelBlockOutroItems, "Special outro levels"},
    {&StageData::bossLevelBlockNormalItems, "Boss normal levels"},
    {&StageData::bossLevelBlockQteIntroItems, "Boss QTE Intro levels"},
    {&StageData::runStartLevelBlockItems, "RunStart levels"},
    {&StageData::checkpointLevelBlockItems, "Checkpoint levels"},
    {&StageData::teamworkCheckpointLevelBlockItems, "Teamwork levels"},
    {&StageData::gadgetLevelIntroItems, "Gadget Intro levels"},
    {&StageData::portalLevelBlockItems, "Portal levels"},
    {&StageData::portalOutroLevelBlockItems, "Portal Outro levels"},
}};

void StageData::LayOut() {
    // Without a plan the flag stays unset, so a plan that is set later can still be laid out.
    if (!layout.plan || std::exchange(isLaidOut, true)) return;
    laidOut = layout.Fill(*this);
    Reset();
}

void StageData::LayOutBlocks() {
    if (!laidOut) return;
    // Laying out a block adds its things to this same list, which could leave an iterator
    // dangling, so the loop goes by index and reads the size afresh. The cast passes over whatever
    // isn't a block.
    for (size_t i = 0; i < laidOut->objects.size(); ++i) // it grows meanwhile
        if (auto* block = dynamic_cast<LevelBlockData*>(laidOut->objects[i].get())) block->LayOut();
}

void StageData::Reset() {
    currentLevelBlocksIndex = 1;
    currentLevelBlocksType = Types::RunStart;
    // With no group, CanSetNextLevelBlocksType is true at once, while WasLastLevelBlockSpawned
    // stays false.
    currentLevelBlocks = nullptr;
    IterateLevelBlocks(true, [](LevelBlocks& group) { group.Reset(); });
}

LevelBlocks& StageData::GetBlocksForType(Types type) {
    // With numberOfLevels 5, index 1 is the first, 2 to 4 are neither, and 5 is the last. A
    // stretch of a single block counts as first and not as last. With no current group, an index
    // above 1 counts as last.
    const bool first = currentLevelBlocksIndex == 1;
    const bool last = !first && (!currentLevelBlocks || currentLevelBlocksIndex == currentLevelBlocks->numberOfLevels);
    switch (type) {
    case Types::RunStart:
        return runStartLevelBlockItems;
    case Types::Special:
        if (first && specialLevelBlockIntroItems.IsValid()) return specialLevelBlockIntroItems;
        if (last && specialLevelBlockOutroItems.IsValid()) return specialLevelBlockOutroItems;
        return specialLevelBlockNormalItems;
    case Types::TeamworkCheckpoint:
        return teamworkCheckpointLevelBlockItems;
    case Types::Boss:
        return last ? bossLevelBlockQteIntroItems : bossLevelBlockNormalItems;
    case Types::Portal:
        return portalLevelBlockItems;
    case Types::Checkpoint:
        return checkpointLevelBlockItems;
    case Types::PortalTransition:
        return portalOutroLevelBlockItems;
    case Types::GadgetIntro:
        return gadgetLevelIntroItems;
    default:
        return levelBlockItems;
    }
}

LevelBlocks& StageData::GetCurrentLevelBlocks() {
    // The specific type changes only where the blocks come from. The length of the stretch is
    // still that of the group which SetCurrentLevelBlocksType stored.
    const bool specific = currentLevelBlocksType != Types::RunStart && specificStageType != Types::None;
    LevelBlocks& group = GetBlocksForType(specific ? specificStageType : currentLevelBlocksType);
    return group.IsValid() ? group : levelBlockItems;
}

LevelBlockData* StageData::GetLevelBlock(Types overrideType) {
    const bool overridden = overrideType != Types::None;
    const LevelBlockItem* item = overridden ? GetBlocksForType(overrideType).GetItem() : nullptr;
    if (!item) {
        item = GetCurrentLevelBlocks().GetItem();
        // The index moves only after the pick, because GetBlocksForType reads it to tell first and
        // last blocks apart. An override whose group has no item falls back on the current group,
        // and still leaves the index alone.
        if (!overridden) ++currentLevelBlocksIndex;
    }
    // An item whose reference is empty is replaced from the base group as well, not only a missing
    // one.
    if (!item || !item->ItemValue()) item = levelBlockItems.GetItem();
    return item ? item->ItemValue().Get() : nullptr;
}

void StageData::SetCurrentLevelBlocksType(Types type) {
    currentLevelBlocksIndex = 1;
    currentLevelBlocksType = type;
    // The index must be back at 1 by now: for Special, this then picks the intro group if that is
    // valid, and its numberOfLevels sets the length of the whole stretch.
    currentLevelBlocks = &GetBlocksForType(type);
}

bool StageData::CanSetNextLevelBlocksType() const {
    // With numberOfLevels 3, the index is 1, 2 and 3 while those blocks are due and 4 after the
    // third, and only then is the stretch over.
    return !currentLevelBlocks || currentLevelBlocksIndex > currentLevelBlocks->numberOfLevels;
}

bool StageData::WasLastLevelBlockSpawned() const {
    // The group is tested by itself, because CanSetNextLevelBlocksType is also true when there is
    // none.
    return currentLevelBlocks && CanSetNextLevelBlocksType() && DoesCountTowardsIndex(currentLevelBlocksType);
}

// A finished stretch of a type listed here doesn't bring the next stage. A type added to the
// enumeration counts unless it is listed too.
bool StageData::DoesCountTowardsIndex(Types type) {
    switch (type) {
    case Types::RunStart:
    case Types::Portal:
    case Types::Checkpoint:
    case Types::PortalTransition:
    case Types::GadgetIntro:
        return false;
    default:
        return true;
    }
}

bool StageData::DoesStageHaveSpecificType(Types& type) const {
    // Written even when the answer is false, so the caller's variable then holds None.
    type = specificStageType;
    return specificStageType != Types::None;
}

static void RegisterLevelBlocks() {
    using Mode = SelectionGroupMode;
    Enumeration<Mode>("SelectionGroupMode", {{"Sequential", Mode::Sequential},
                                             {"Probability", Mode::Probability},
                                             {"Random", Mode::Random},
                                             {"Permutation", Mode::Permutation},
                                             {"TavrinsShuffle", Mode::TavrinsShuffle},
                                             {"Repeat", Mode::Repeat}});
    RecordClass<LevelBlockItem>("LevelBlockItem")
        .Field("ItemValue", &LevelBlockItem::itemValueInternal)
        .Field("NumRepeats", &LevelBlockItem::numRepeats)
        .Field("RandomWeight", &LevelBlockItem::randomWeight);
    RecordClass<LevelBlocks>("LevelBlocks")
        .Field("SelectionItems", &LevelBlocks::selectionItems)
        .Field("SelectionMode", &LevelBlocks::selectionMode)
        .Field("NumberOfLevels", &LevelBlocks::numberOfLevels);
}

void StageData::Register() {
    RegisterLevelBlocks();
    Class<StageData, Asset>("StageData")
        .Field("PlayerSpeed", &StageData::playerSpeed)
        .Field("SpecificStageType", &StageData::specificStageType)
        .Field("layout", &StageData::layout)
        .Field("LevelBlockItems", &StageData::levelBlockItems)
        .Field("UnusedLevelBlockItems", &StageData::unusedLevelBlockItems)
        .Field("RunStartLevelBlockItems", &StageData::runStartLevelBlockItems)
        .Field("CheckpointLevelBlockItems", &StageData::checkpointLevelBlockItems)
        .Field("TeamworkCheckpointLevelBlockItems", &StageData::teamworkCheckpointLevelBlockItems)
        .Field("PortalLevelBlockItems", &StageData::portalLevelBlockItems)
        .Field("PortalOutroLevelBlockItems", &StageData::portalOutroLevelBlockItems)
        .Field("BossLevelBlockNormalItems", &StageData::bossLevelBlockNormalItems)
        .Field("BossLevelBlockQTEIntroItems", &StageData::bossLevelBlockQteIntroItems)
        .Field("SpecialLevelBlockIntroItems", &StageData::specialLevelBlockIntroItems)
        .Field("SpecialLevelBlockNormalItems", &StageData::specialLevelBlockNormalItems)
        .Field("SpecialLevelBlockOutroItems", &StageData::specialLevelBlockOutroItems)
        .Field("GadgetLevelIntroItems", &StageData::gadgetLevelIntroItems);
    Class<BossStageData, StageData>("BossStageData").Field("BossData", &BossStageData::bossData);
    Class<GadgetStageData, StageData>("GadgetStageData")
        .Field("GadgetType", &GadgetStageData::gadgetType)
        .Field("GadgetStageLength", &GadgetStageData::gadgetStageLength)
        .Field("GadgetStageChaseLength", &GadgetStageData::gadgetStageChaseLength);

    ContentCheck::Add(typeid(StageData), [](Object& object, ContentCheck& check) {
        auto& stage = static_cast<StageData&>(object);
        // Laying out comes before the test, so that base blocks from the notation count. It also
        // brings up a block that can't be laid here, instead of when it is dealt.
        stage.LayOut();
        stage.LayOutBlocks();
        if (!stage.levelBlockItems.IsValid()) check.Mistake("the stage " + stage.Name() + " has no base blocks");
    });
}

}
