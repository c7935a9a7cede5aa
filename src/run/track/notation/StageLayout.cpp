/*
 * Turns the decks and group words of a layout into weighted lists of laid-out blocks inside a
 * StageData. Fill sends the base decks through one GroupFiller, then gives each remaining group
 * that it may fill a filler of its own. A filler picks the blocks that suit the stage's speed, has
 * BlockLayout build them, and links each to its followers. All of them land in one LaidBlocks,
 * which the caller has to hold for as long as the stage uses its groups.
 */
#include "run/track/notation/StageLayout.h"

#include "engine/registry/Class.h"
#include "run/track/StageData.h"
#include "run/track/notation/BlockLayout.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using BlockSubType = LevelBlockData::SubTypes;

/// The group that a word in a block's heading puts it into.
struct GroupOfWord {
    const char* word;
    // A pointer to a member, so that one constant table serves every stage; `stage.*kind.group`
    // turns it into the actual group.
    LevelBlocks StageData::* group;
    LevelBlockType type;
    BlockSubType subType = BlockSubType::Normal;
};

// The word stays empty because Fill looks base blocks up by the layout's decks instead.
constexpr GroupOfWord BaseGroup{"", &StageData::levelBlockItems, LevelBlockType::Basic};
constexpr GroupOfWord OtherGroups[]{
    {"start", &StageData::runStartLevelBlockItems, LevelBlockType::RunStart, BlockSubType::Start},
    {"checkpoint", &StageData::checkpointLevelBlockItems, LevelBlockType::Checkpoint},
    {"teamwork", &StageData::teamworkCheckpointLevelBlockItems, LevelBlockType::TeamworkCheckpoint},
    {"portal", &StageData::portalLevelBlockItems, LevelBlockType::Portal, BlockSubType::Portal},
    {"arrival", &StageData::portalOutroLevelBlockItems, LevelBlockType::PortalTransition},
    {"pod", &StageData::gadgetLevelIntroItems, LevelBlockType::GadgetIntro},
    {"special-intro", &StageData::specialLevelBlockIntroItems, LevelBlockType::Special, BlockSubType::Intro},
    {"special", &StageData::specialLevelBlockNormalItems, LevelBlockType::Special},
    {"special-outro", &StageData::specialLevelBlockOutroItems, LevelBlockType::Special, BlockSubType::Outro},
    {"boss", &StageData::bossLevelBlockNormalItems, LevelBlockType::Boss},
    {"boss-lead-in", &StageData::bossLevelBlockQteIntroItems, LevelBlockType::Boss, BlockSubType::Intro},
};

/// Fills one group of a stage. A block that follows several others is made once.
class GroupFiller {
public:
    GroupFiller(const StageLayout& layout, StageData& stage, const GroupOfWord& kind, LaidBlocks& made)
        : layout(layout), speed(stage.playerSpeed), kind(kind), group(stage.*kind.group), made(made) {}

    // A block that lists no speeds suits every speed. With Mirror::Both it adds two items, plain
    // and mirrored, so five blocks give ten choices.
    void Add(const BlockPattern& pattern) {
        if (!pattern.speeds.empty() && !pattern.speeds.Contains(speed)) return;
        if (layout.mirror != StageLayout::Mirror::Yes) AddItem(pattern, false);
        if (layout.mirror != StageLayout::Mirror::No) AddItem(pattern, true);
        // The highest `deals` in the group wins: starting from 1, blocks with 1, 3 and 2 leave it
        // at 3.
        group.numberOfLevels = std::max(group.numberOfLevels, pattern.deals);
    }

private:
    void AddItem(const BlockPattern& pattern, bool mirrored) {
        constexpr int BeforeAll = 100'000;
        // With `firstFrom` at 10, a block gets the huge weight at speed 10 and above, and its own
        // weight below that.
        const bool first = pattern.firstFrom && speed >= *pattern.firstFrom;
        group.selectionItems.push_back(
            {.itemValueInternal = &Prepare(pattern, mirrored), .randomWeight = first ? BeforeAll : pattern.weight});
    }

    // Followers take on this group's type and subtype, and are reached through their predecessor
    // without becoming items of the group themselves. They are laid out for this speed whatever
    // speeds they list.
    LevelBlockData& Prepare(const BlockPattern& pattern, bool mirrored) {
        // The entry is set before the followers are visited, so a block that leads back to itself,
        // as in A, B, A, finds it here and the recursion ends. The reference survives the
        // insertions made meanwhile, since a std::map doesn't move its nodes.
        LevelBlockData*& block = laid[{&pattern, mirrored}];
        if (block) return *block;
        block = &BlockLayout::Prepare(pattern, *layout.plan, speed, mirrored, made);
        block->type = kind.type;
        block->subType = kind.subType;
        for (const std::string& name : pattern.next) {
            // A block of that name goes before a word: only when no block is called so do all
            // blocks with the word become followers.
            const BlockPattern* named = layout.plan->FindPattern(name);
            const auto next = named ? List<const BlockPattern*>{named} : layout.plan->PatternsWith(name);
            if (next.empty()) pattern.Refuse(pattern.line, "there is no block " + QuoteJson(name));
            for (const BlockPattern* follower : next) block->sucessors.push_back(&Prepare(*follower, mirrored));
        }
        return *block;
    }

    const StageLayout& layout;
    const int speed;
    const GroupOfWord& kind;
    LevelBlocks& group;
    LaidBlocks& made;
    std::map<std::pair<const BlockPattern*, bool>, LevelBlockData*> laid;
};

}

// Needs a plan, which is used here without a check.
std::shared_ptr<LaidBlocks> StageLayout::Fill(StageData& stage) const {
    auto made = std::make_shared<LaidBlocks>();

    GroupFiller base(*this, stage, BaseGroup, *made);
    for (const std::string& deck : decks) {
        const List<const BlockPattern*> patterns = plan->PatternsWith(deck);
        if (patterns.empty()) throw ContentError("no block belongs to the deck " + QuoteJson(deck));
        // A block that has the words of two decks is laid out once but listed twice.
        for (const BlockPattern* pattern : patterns) base.Add(*pattern);
    }
    // Has to follow the loop, as Add raises this number by the blocks' own `deals`, which don't
    // count for the base group.
    stage.levelBlockItems.numberOfLevels = blocks;
    if (inOrder) stage.levelBlockItems.selectionMode = SelectionGroupMode::Sequential;

    for (const GroupOfWord& kind : OtherGroups) {
        LevelBlocks& group = stage.*kind.group;
        if (group.IsValid()) continue; // the stage has written it out itself
        // If it stays empty, one base block stands in for it.
        group.numberOfLevels = 1;
        // Comes after the number is set, so a group left out of `groups` still deals one level.
        if (groups && !groups->Contains(kind.word)) continue;
        GroupFiller filler(*this, stage, kind, *made);
        for (const BlockPattern* pattern : plan->PatternsWith(kind.word)) filler.Add(*pattern);
    }
    return made;
}

void StageLayout::Register() {
    Enumeration<Mirror>("StageMirror", {{"No", Mirror::No}, {"Yes", Mirror::Yes}, {"Both", Mirror::Both}});
    RecordClass<StageLayout>("StageLayout")
        .Field("plan", &StageLayout::plan)
        .Field("decks", &StageLayout::decks)
        .Field("blocks", &StageLayout::blocks)
        .Field("mirror", &StageLayout::mirror)
        .Field("inOrder", &StageLayout::inOrder)
        .Field("groups", &StageLayout::groups);
}

}
