/*
 * Checks how rows of letters become blocks with placed things, groups of blocks and readable
 * errors. StageOf writes a book, a small plan of signs and a stage into the content store, loads
 * the stage and lays it out; the tests then look up things by name and compare their places. Rows
 * stand for a quarter of a second, so the expected places grow with the stage's speed. Only the
 * tests of unreadable text go to BlockBook directly, with no plan or stage.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/Register.h"
#include "engine/Register.h"
#include "engine/content/Content.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/track/StageData.h"
#include "run/track/notation/BlockBook.h"

using namespace Engine;

namespace Brenvik::Velmora {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;

class BlockNotationTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngine();
        RegisterGame();
    }
    void TearDown() override { Content::Close(); }

    /// A stage that deals the deck "test" of the book. Its things have only names.
    static StageData& StageOf(const char* book, int speed, const std::string& mirror = "No") {
        // The three files keep the same names in every call, so the old content has to go first.
        // Finish with one stage before asking for the next.
        Content::Close();
        Content::AddFile("book.blocks", book);
        // Signs with a letter are placed by the rows. Road, roof and gap have none and are laid by
        // the layout itself, which is why the tests can count them although no row names them.
        Content::AddFile("plan.json", R"({"type": "TrackPlan", "books": "book", "signs": [
            {"name": "coins", "letter": "o", "pieces": {"spread": "Line", "length": 2, "thing": {"name": "coin"}}},
            {"name": "jump", "letter": "_", "danger": true, "lines": "ArcOver", "pieces": {"thing": {"name": "low"}}},
            {"name": "wall", "letter": "#", "danger": true, "looksAtFreeLane": true, "pieces": {"thing": {"name": "wall"}}},
            {"name": "ramp", "letter": "/", "pieces": {"spread": "End", "length": 2, "thing": {"name": "ramp"}}},
            {"name": "crates", "letter": "c", "pieces": {"spread": "Fill", "length": 3, "thing": {"name": "crate"}}},
            {"name": "road", "pieces": {"length": 10, "thing": {"name": "road"}}},
            {"name": "roof", "pieces": {"length": 5, "thing": {"name": "roof"}}},
            {"name": "gap", "pieces": {"thing": {"name": "gap"}}}]})");
        Content::AddFile("stage.json", R"({"type": "StageData", "PlayerSpeed": )" + std::to_string(speed) +
                                           R"(, "layout": {"plan": "plan", "decks": "test", "mirror": ")" + mirror +
                                           "\"}}");
        StageData& stage = *Content::Load<StageData>("stage");
        stage.LayOut();
        stage.LayOutBlocks();
        return stage;
    }
    static LevelBlockData& First(const LevelBlocks& group) { return *group.selectionItems[0].ItemValue(); }

    // Keeps the order of the block, which is sorted by distance, so the lists in the tests run
    // from near to far.
    static std::vector<PlaceableProxyData*> All(const LevelBlockData& block, std::string_view name) {
        std::vector<PlaceableProxyData*> found;
        for (PlaceableProxyData* entry : block.placeables)
            if (entry->Name() == name) found.push_back(entry);
        return found;
    }
    static std::vector<float> Along(const LevelBlockData& block, std::string_view name, int axis = 2) {
        std::vector<float> places;
        for (const PlaceableProxyData* entry : All(block, name)) places.push_back(entry->position[axis]);
        return places;
    }
};

}

TEST_F(BlockNotationTest, RowsAreTimeAndAreReadUpward) {
    // At speed 12 a row is 12 / 4 = 3 long. Read upward, three empty rows fill 0 to 9, the wall's
    // row 9 to 12 with its middle at 10.5, and the crates' two rows 12 to 18, room for crates at
    // 12 and 15. The ramp is 2 long and ends with its row, so it starts at 10. Nine rows make 27,
    // filled up to 30 by road pieces of 10.
    const char* book = "one test ; a note\n... 3\nc.. 2\n/.#\n... 3\n";
    const LevelBlockData& slow = First(StageOf(book, 12).levelBlockItems);
    EXPECT_EQ(slow.length, 30) << "27, and whole road pieces";
    EXPECT_THAT(Along(slow, "road"), ElementsAre(0, 10, 20));
    EXPECT_EQ(All(slow, "wall")[0]->position, Vector3(1.25f, 0, 10.5f));
    EXPECT_THAT(Along(slow, "ramp"), ElementsAre(10));
    EXPECT_THAT(Along(slow, "crate"), ElementsAre(12, 15));
    EXPECT_TRUE(std::ranges::is_sorted(slow.placeables, {}, [](auto& entry) { return entry->position.z; }));

    // Twice the speed doubles the rows but not the things: the crates now have 24 to 36, which
    // takes four of length 3. The mirror turns the wall's 1.25 into -1.25.
    const LevelBlockData& fast = First(StageOf(book, 24, "Yes").levelBlockItems);
    EXPECT_EQ(fast.playerSpeed, 24);
    EXPECT_EQ(All(fast, "wall")[0]->position, Vector3(-1.25f, 0, 21));
    EXPECT_THAT(Along(fast, "ramp"), ElementsAre(22));
    EXPECT_THAT(Along(fast, "crate"), ElementsAre(24, 27, 30, 33));
}

TEST_F(BlockNotationTest, CoinsArcOverAJumpAndWallsLookAtTheWayPast) {
    // A row is 2 long at speed 8, so the jump lies from 6 to 8. The coin at 7 is the top of the
    // arc, and its neighbours at 5 and 9 are already lifted. The wall has its free lane on the
    // right and is flipped; in the second item, the mirrored one, the free lane is on the left.
    const StageData& stage = StageOf("one test\n... 3\no..\n_#.\no.. 3\n", 8, "Both");
    const LevelBlockData& block = First(stage.levelBlockItems);
    EXPECT_THAT(Along(block, "coin"), ElementsAre(1, 3, 5, 7, 9));
    EXPECT_THAT(Along(block, "coin", 1), ElementsAre(0, 0, FloatNear(0.8f, 0.05f), 1.3f, FloatNear(0.8f, 0.05f)));
    EXPECT_TRUE(All(block, "wall")[0]->renderFlipX);
    EXPECT_FALSE(All(*stage.levelBlockItems.selectionItems[1].ItemValue(), "wall")[0]->renderFlipX);
}

TEST_F(BlockNotationTest, AGapLeavesOutOneRoofAtEverySpeed) {
    for (int speed = 12; speed <= 30; speed += 2) {
        const LevelBlockData& block =
            First(StageOf("one test\n|...| 9\n|.o.|\n:...:\n|...| 9\n", speed).levelBlockItems);
        ASSERT_EQ(All(block, "gap").size(), 1u) << speed;
        // Twenty rows are 20 * speed / 4 = 5 * speed long, which is as many roofs of 5 as the
        // speed, less the one at the gap. At speed 12 that is 60, so 12 - 1 = 11 roofs.
        EXPECT_EQ(std::ssize(All(block, "roof")), speed - 1);
        EXPECT_THAT(Along(block, "coin", 1), testing::Each(testing::Ge(8.14f)));
    }
}

TEST_F(BlockNotationTest, HeadingsSortBlocksIntoGroups) {
    // X is a letter that block a defines for itself. Block b belongs to no deck and is reached
    // through next alone, and door exists only at 18 and 24, so the portal group is empty at the
    // stage's 12.
    StageData& stage = StageOf("a test weight=20 next=b\nX..\nX: coins rotationY=90\n\nb\n...\n\n"
                               "up special-intro deals=3\n...\n\non special\n...\n\ndown special-outro\n...\n\n"
                               "door portal speeds=18,24\n...\n",
                               12);
    const LevelBlockData& a = First(stage.levelBlockItems);
    EXPECT_EQ(stage.levelBlockItems.selectionItems[0].randomWeight, 20);
    EXPECT_EQ(a.sucessors[0]->Name(), "b@12");
    EXPECT_EQ(All(a, "coin")[0]->rotationY, 90);

    // Collects the names dealt until the stage allows another group. With deals=3 the special
    // group gives its intro, one block and its outro.
    const auto dealGroup = [&](LevelBlockType type) {
        std::string names;
        stage.SetCurrentLevelBlocksType(type);
        while (!stage.CanSetNextLevelBlocksType()) names += stage.GetLevelBlock(LevelBlockType::None)->Name() + " ";
        return names;
    };
    EXPECT_EQ(dealGroup(LevelBlockType::Special), "up@12 on@12 down@12 ");
    EXPECT_TRUE(stage.WasLastLevelBlockSpawned());
    EXPECT_EQ(dealGroup(LevelBlockType::Portal), "a@12 ") << "one base block stands in for an empty group";
    EXPECT_FALSE(stage.WasLastLevelBlockSpawned());
}

TEST_F(BlockNotationTest, MistakesNameTheirLine) {
    const std::pair<const char*, const char*> cases[]{
        {"a test\n...\n.x.\n", "line 3, block a: no sign has the letter x"},
        {"a test\n... 3\n#..\n... 2\n", "line 3, block a: the first and the last three rows"},
        {"a test\n... 3\n#_#\n... 3\n", "line 3, block a: a row holds two dangers"},
        {"a test next=b\n...\n", "there is no block \"b\""},
        {"a test\nX..\nX: wall Speed=1\n", "line 3, block a: Speed"},
        {"a other\n...\n", "no block belongs to the deck"},
    };
    for (const auto& [book, mistake] : cases)
        EXPECT_THAT([&] { StageOf(book, 12); }, testing::ThrowsMessage<ContentError>(HasSubstr(mistake)));

    const std::pair<const char*, const char*> unreadable[]{
        {"a test\n", "its length would be 0"},
        {"a test\n....\n", "line 2, block a: a row is three letters"},
        {"a test\n... 0\n", "above 0"},
        {"a\n...\n\na\n...\n", "the same name"},
    };
    for (const auto& [text, mistake] : unreadable)
        EXPECT_THAT([&] { BlockBook().Read(text, "book"); }, testing::ThrowsMessage<ContentError>(HasSubstr(mistake)));
}

}
