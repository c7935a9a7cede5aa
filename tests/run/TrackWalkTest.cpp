/*
 * Checks the track that a run lays out, mostly inside a played run with real content. One test
 * lets the hero run and records the blocks as they become active; others ask the streaming
 * controller for stages and blocks directly, which skips the running. In those the order matters:
 * choose the stage, lay it out, set it, then take a block from it. The last test needs no run and
 * asks the chance rules alone for block types.
 */
#include <gmock/gmock.h>

#include <set>

#include "animation/GameTime.h"
#include "engine/base/Allocations.h"
#include "engine/content/Content.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/BossStageData.h"
#include "run/track/GadgetStageData.h"
#include "run/track/LevelBlockData.h"
#include "run/track/Road.h"
#include "run/track/RunConfiguration.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "run/track/notation/BlockBook.h"
#include "run/track/notation/TrackPlan.h"
#include "support/PlayedRun.h"

namespace Brenvik::Velmora {
namespace {

// Values copied when a block becomes active, so that neighbours can be compared after the walk is
// over.
struct EnteredBlock {
    std::string name;
    LevelBlockType type;
    LevelBlockData::SubTypes subType;
    int speed;
};

// A piece covers one LaneLength from its own position. The margin of 0.01 lets a point on the seam
// between two pieces count as covered despite rounding.
bool HasRoadAt(const LevelBlockBehaviour& block, float z) {
    return std::ranges::any_of(block.GetTransform().Children(), [&](const Engine::Transform* piece) {
        return z >= piece->Position().z - 0.01f && z <= piece->Position().z + Road::LaneLength + 0.01f;
    });
}

}

// A pool that runs dry, a list that overflows or a kind without a template is logged, and so fails the test too.
TEST(TrackWalk, TwoHundredBlocksFollowTheRules) {
    PlayedRun::Play([](PlayedRun& run) {
        RunnerController& controller = run.Controller();
        std::vector<EnteredBlock> entered;
        controller.runConfiguration->SetChance(LevelBlockType::Special, 101, false);
        int climbs = 0;
        bool wasOnRoof = false;
        const LevelBlockBehaviour* before = controller.activeLevelBlockBehaviour;
        // Fixed steps make the distance covered independent of how fast the test machine is.
        Engine::Clock::UseFixedSteps(GameTime::LongestStep, Engine::Clock::UtcNow());

        // The frame limit ends a walk that gets stuck; the check on 200 entries after the loop
        // then fails instead of the test hanging.
        for (int frame = 0; frame < 20'000 && entered.size() < 200; ++frame) {
            run.Frames(1);
            const bool onRoof = run.Hero().rooftopHeight > 0;
            // Counts changes from ground to roof, not frames: ground, roof, roof, ground, roof
            // makes two climbs.
            climbs += onRoof && !wasOnRoof;
            wasOnRoof = onRoof;

            const LevelBlockBehaviour& block = *controller.activeLevelBlockBehaviour;
            // The hero may be slightly outside the active block when it changes, so the position
            // is held within that block before its own pieces are searched.
            const float z =
                std::clamp(run.Hero().worldSpacePosition.z, block.levelBlockPosition.z, block.endPosition.z);
            ASSERT_TRUE(HasRoadAt(block, z)) << block.levelBlock->Name() << " at " << z;
            // The exchange stores the current block and returns the former one, so what follows
            // runs just in the frame in which the active block changes. The block that is active
            // at the beginning is therefore not recorded.
            if (std::exchange(before, &block) == &block) continue;

            const LevelBlockData& data = *block.levelBlock;
            entered.push_back({data.Name(), data.type, data.subType, data.playerSpeed});
            const bool belongsOnRoof =
                data.type == LevelBlockType::Special && data.subType != LevelBlockData::SubTypes::Intro;
            ASSERT_EQ(onRoof, belongsOnRoof) << data.Name();
        }
        ASSERT_EQ(entered.size(), 200u);

        std::set<std::string> atTopSpeed;
        int stretches = 0;
        int checkpoints = 0;
        // Starts at 1 because every entry is compared with the one before it.
        for (size_t i = 1; i < entered.size(); ++i) {
            const EnteredBlock& block = entered[i];
            // Speed may stay or rise by 2 from block to block; a drop or a bigger jump fails.
            EXPECT_THAT(block.speed - entered[i - 1].speed, testing::AnyOf(0, 2)) << block.name;
            EXPECT_NE(block.name, entered[i - 1].name);
            if (block.speed == 30 && block.type == LevelBlockType::Basic) atTopSpeed.insert(block.name);
            checkpoints += block.type == LevelBlockType::Checkpoint;
            if (block.subType != LevelBlockData::SubTypes::Intro) continue;
            ++stretches;
            EXPECT_EQ(entered[i + 3].subType, LevelBlockData::SubTypes::Outro) << block.name;
        }
        // This comes to 40 different names. The set counts a block met again once, so a single
        // block that never turns up makes the check fail.
        EXPECT_EQ(atTopSpeed.size(), 2u * (14 + 4 + 2)) << "wild, rest and own blocks, each mirrored too";
        EXPECT_GE(checkpoints, 15);
        EXPECT_GT(stretches, 0);
        // An Intro is entered on the ground and the special blocks after it on the roof, so a
        // stretch adds one climb.
        EXPECT_EQ(climbs, stretches);

        // By now every list and pool has the size it needs.
        controller.OffsetTo000();
        // Read after the return to the origin, so that the difference covers just the 50 rounds of
        // removing, loading and spawning.
        const uint64_t allocationsBefore = Engine::AllocationCount();
        for (int i = 0; i < 50; ++i) {
            controller.RemoveAllLevelBlocks();
            controller.LoadInitialWorldLevelBlock(nullptr);
            controller.activeLevelBlockBehaviour->SpawnPlaceables(controller, 90, run.Hero());
        }
        EXPECT_EQ(Engine::AllocationCount() - allocationsBefore, 0u);
    });
}

TEST(TrackWalk, GadgetAndBossStagesDealTheirGroupsInOrderAndThePortalLeadsBack) {
    PlayedRun::Play([](PlayedRun& run) {
        // Each block's name starts with a letter of its own, so the first character of a dealt
        // block tells its group.
        Engine::Content::AddFile("test/book.blocks", "s start\n...\n\nb base\n...\n\nc special deals=2\n...\n\n"
                                                     "p portal\n...\n\nf boss deals=3\n...\n\nl boss-lead-in\n...\n\n"
                                                     "a arrival\n...\n");
        Engine::Content::AddFile("test/plan.json",
                                 R"({"type": "TrackPlan", "base": "worlds/common/track", "books": "test/book"})");
        // The text ends with the brace that closes the whole object, which the two files below
        // open. They differ in their type alone.
        const std::string fields = R"("PlayerSpeed": 20, "layout": {"plan": "test/plan", "decks": "base", "blocks": 2,
                                       "groups": ["start", "special", "portal", "boss", "boss-lead-in"]}})";
        Engine::Content::AddFile("test/gadget.json", R"({"type": "GadgetStageData", )" + fields);
        Engine::Content::AddFile("test/boss.json", R"({"type": "BossStageData", )" + fields);

        WorldStreamingController& streaming = *run.Controller().worldStreamingController;
        WorldData* world = streaming.CurrentWorldData();
        int counted = 0;
        // Deals blocks through the controller and returns their initials. The stage has to be laid
        // out and set before a block is taken from it, and isNormal starts as true for every
        // block.
        const auto deal = [&](int count) {
            std::string initials;
            for (int i = 0; i < count; ++i) {
                bool isNormal = true;
                StageData* stage = streaming.GetNextWorldStage(counted, isNormal);
                stage->LayOut();
                streaming.EvaluateAndSet(stage);
                initials += streaming.GetNextLevelBlock(0, nullptr, stage, isNormal, LevelBlockType::None)->Name()[0];
            }
            return initials;
        };

        streaming.SwitchToGadgetStage(world, 16, Engine::Content::Load<GadgetStageData>("test/gadget"));
        // One start, two base blocks as the layout asks, two specials and a portal; from then on
        // specials and portal repeat without start or base.
        EXPECT_EQ(deal(9), "sbbccpccp");
        EXPECT_EQ(run.Record().previousWorld.Get(), world);

        run.Record().bossStage = Engine::Content::Load<BossStageData>("test/boss");
        streaming.ResetToStartPosition(true, true);
        // After the start come two boss blocks and a lead-in, over and over, with no base blocks
        // between them.
        EXPECT_EQ(deal(7), "sfflffl");
        streaming.SwitchToBossPortal();
        EXPECT_EQ(deal(1), "p");
        EXPECT_EQ(counted, 0) << "only normal running counts towards checkpoints";

        // Going back clears the remembered world, and the 18 given here becomes the speed of the
        // current stage.
        streaming.SwitchToNewWorld(world, false, false, 18);
        EXPECT_FALSE(run.Record().previousWorld);
        EXPECT_EQ(streaming.GetCurrentStage()->playerSpeed, 18);
        EXPECT_EQ(deal(1), "a");
    });
}

/// The names of the first blocks that a run on that island deals, without their speed.
static std::vector<std::string> FirstBlocks(RunnerController& run, WorldData& world, int count) {
    WorldStreamingController& streaming = *run.worldStreamingController;
    streaming.SwitchToNewWorld(&world, true, true, world.playerMinimumSpeed);
    streaming.TrySetCollectionAndIndex(nullptr);
    std::vector<std::string> names;
    LevelBlockBehaviour before;
    for (int counted = 0; std::ssize(names) < count;) {
        bool isNormal = true;
        // Read before the next stage is chosen, since that call may move the index on.
        const int stageBefore = streaming.CurrentStageIndex();
        StageData* stage = streaming.GetNextWorldStage(counted, isNormal);
        stage->LayOut();
        streaming.EvaluateAndSet(stage);
        // While the call runs, before still holds the previously dealt block; its result then
        // replaces that one. The first block has no predecessor and gets null.
        before.levelBlock = streaming.GetNextLevelBlock(stageBefore, names.empty() ? nullptr : &before, stage, isNormal,
                                                        LevelBlockType::None);
        const std::string name = before.levelBlock->Name();
        // Cuts the name at the @, so that one block at two speeds counts as the same. A name
        // without @ stays whole, because substr accepts npos as a length.
        names.push_back(name.substr(0, name.find('@')));
    }
    return names;
}

TEST(TrackWalk, EachIslandSoonShowsWhatItIsKnownForAndNoTwoRunsBeginAlike) {
    PlayedRun::Play([](PlayedRun& run) {
        constexpr int MostBetween = 9; // blocks of 5 s
        constexpr int Soon = 13;       // the start and a dozen
        constexpr int Runs = 20;
        for (const auto& world : run.Controller().universeData->allWorlds) {
            SCOPED_TRACE(world->Name());
            std::set<std::string> known;
            for (const BlockPattern* pattern : world->stages[0]->layout.plan->PatternsWith("signature"))
                known.insert(pattern->name);

            std::set<std::vector<std::string>> beginnings;
            // Every run has to show all signature blocks among its first 13. Both sides are sets
            // because includes needs sorted ranges.
            for (int i = 0; i < Runs; ++i) {
                const std::vector<std::string> blocks = FirstBlocks(run.Controller(), *world, Soon);
                const std::set<std::string> soon(blocks.begin(), blocks.end());
                EXPECT_TRUE(std::ranges::includes(soon, known)) << testing::PrintToString(blocks);
                beginnings.insert({blocks.begin(), blocks.begin() + 3});
            }
            // More than 10 of the 20 runs must differ in their first three blocks; a few may
            // coincide by chance.
            EXPECT_GT(beginnings.size(), Runs / 2);

            int since = 0;
            const std::vector<std::string> blocks = FirstBlocks(run.Controller(), *world, 250);
            for (int i = 0; i < std::ssize(blocks); ++i) {
                // Counts the blocks since the last signature one, so at most eight others may
                // follow in a row. With a signature block at index 4 and none after it, index 12
                // gives 8 and index 13 gives 9, which fails. The first 13 are exempt, as the check
                // above covers them.
                since = known.contains(blocks[i]) ? 0 : since + 1;
                ASSERT_TRUE(i < Soon || since < MostBetween) << i << testing::PrintToString(blocks);
            }
        }
    });
}

TEST(RunConfigurationTest, ChancesGrowWithMissesAndNoSpecialGroupComesTwice) {
    RunConfiguration chances;
    // With 101 as both base and increase nothing is left to luck: the answers below follow from
    // the arguments and from what came before.
    for (LevelBlocksConfiguration* rule : {&chances.portalConfiguration, &chances.specialConfiguration}) {
        rule->levelArray = {18};
        rule->baseChance = 101;
        rule->chanceIncrease = 101;
    }
    chances.Init();
    using enum LevelBlockType;
    EXPECT_EQ(chances.GetNextBlockType(16, true, true), Basic);
    EXPECT_EQ(chances.GetNextBlockType(18, false, true), Basic);
    EXPECT_EQ(chances.GetCurrentChance(Portal), 0) << "a rule that isn't asked doesn't grow";
    EXPECT_EQ(chances.GetNextBlockType(18, true, true), Special);
    // The same arguments as in the call before give another type, because a Special doesn't follow
    // a Special.
    EXPECT_EQ(chances.GetNextBlockType(18, true, true), Portal);
    EXPECT_EQ(chances.GetNextBlockType(18, true, false), Basic);

    // The first call still gives a plain checkpoint; that miss adds 101, which makes the second a
    // teamwork one.
    chances.checkpointConfiguration.teamworkChanceIncrease = 101;
    EXPECT_EQ(chances.GetNextCheckpointType(), Checkpoint);
    EXPECT_EQ(chances.GetNextCheckpointType(), TeamworkCheckpoint);
    chances.SpawnTeamworkCheckpointNext();
    EXPECT_EQ(chances.GetNextCheckpointType(), Checkpoint) << "one friend a run";
}

}
