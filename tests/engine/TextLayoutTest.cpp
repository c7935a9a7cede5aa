/*
 * Builds texts into quads and checks the vertices, lines and pen positions that come out, then
 * checks how a font's glyph sheet grows and how cut font files are refused. The layout tests start
 * from settings made by InArea and measure characters with WidthOf, which counts on four vertices
 * for a character. A layout holds the result of its latest Build, so values of an earlier text
 * have to be read before the next one. The font tests read a font of their own from bytes and move
 * time on with Clock::BeginFrame.
 */
#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/base/Error.h"
#include "engine/storage/Files.h"
#include "engine/text/SystemFonts.h"
#include "engine/text/TextLayout.h"
#include "engine/time/Clock.h"

using namespace Engine;

namespace {

// Registers the engine here, so a layout with these settings can't be built before that. Some
// tests come here twice, so registering has to bear repetition.
TextSettings InArea(float width, float height) {
    RegisterEngine();
    TextSettings settings;
    settings.size = 20;
    settings.area = {width, height};
    return settings;
}

// Subtracts the x of the quad's first corner from that of its second, both on the upper edge. The
// index counts code points of the source text, tags and line breaks included.
float WidthOf(const TextLayout& layout, size_t character) {
    return layout.Vertices()[character * 4 + 1].position.x - layout.Vertices()[character * 4].position.x;
}

}

TEST(TextLayout, EveryCharacterHasFourVerticesInOrder) {
    TextLayout layout;
    layout.Build("A é\n<b>ж</b><color=#FF0000>漢", InArea(500, 100));
    // "A", the blank, "é" and the break make 4, "<b>ж</b>" has 8, the colour tag 15 and the last
    // letter 1: 28 characters and 112 vertices.
    ASSERT_EQ(layout.CharacterCount(), 4 + 8 + 15 + 1);
    ASSERT_EQ(layout.Vertices().size(), size_t(layout.CharacterCount()) * 4);
    // The corners go from upper left to upper right, lower right and lower left, with y growing
    // upwards.
    const Vertex* a = &layout.Vertices()[0];
    EXPECT_TRUE(a[0].position.x == a[3].position.x && a[1].position.x == a[2].position.x &&
                a[0].position.x < a[1].position.x);
    EXPECT_TRUE(a[0].position.y == a[1].position.y && a[2].position.y == a[3].position.y &&
                a[0].position.y > a[3].position.y);
    EXPECT_TRUE(a[0].uv.y > a[3].uv.y && a[0].uv.x < a[1].uv.x);
    EXPECT_EQ(WidthOf(layout, 1), 0) << "a blank shows nothing";
    EXPECT_EQ(WidthOf(layout, 4), 0) << "nor does a tag";
    EXPECT_GT(WidthOf(layout, 7), 5);
    EXPECT_EQ(layout.Vertices().back().colour, (Colour32{255, 0, 0, 255}));
    EXPECT_EQ(layout.Lines().size(), 2u);

    layout.Build("1 < 2 <unknown> <3>", InArea(500, 100));
    // Character 2 is the lone "<", and 16 is the one that opens "<3>".
    EXPECT_GT(WidthOf(layout, 2), 0) << "what is no tag stays";
    EXPECT_GT(WidthOf(layout, 16), 0);
}

TEST(TextLayout, QuadTagsKeepACellOpen) {
    TextLayout layout;
    layout.Build("x<quad name=coin width=1.5/>\u205Fy", InArea(500, 100));
    // 1.5 times the size of 20 gives a cell 30 wide, and it is 20 high.
    EXPECT_NEAR(WidthOf(layout, 1), 30, 0.01f);
    EXPECT_NEAR(layout.Vertices()[4].position.y - layout.Vertices()[7].position.y, 20, 0.01f);
    // The tag takes characters 1 to 27, so the special blank is 28 and "y" is 29. It has to be as
    // wide as the plain blank measured below.
    const float blank = layout.PenAt(29).x - layout.PenAt(28).x;
    layout.Build("x y", InArea(500, 100));
    EXPECT_NEAR(layout.PenAt(2).x - layout.PenAt(1).x, blank, 0.01f);
}

TEST(TextLayout, BestFitIsTheLargestSizeWithWholeWords) {
    TextSettings settings = InArea(100, 60);
    settings.bestFit = true;
    settings.leastSize = 5;
    settings.mostSize = 200;
    settings.pixelsPerUnit = 2;
    TextLayout layout;
    layout.Build("several words here", settings);
    // FoundSize counts pixels, 2 to a unit here. Should it be odd, the division rounds down, and
    // found + 1 is still above the true size: 41 gives 20, and 21 is more than 20.5.
    const int found = layout.FoundSize() / 2;
    EXPECT_TRUE(found > 5 && found < 60) << found;
    EXPECT_LE(layout.Size().y, 60.1f);
    for (auto& line : layout.Lines())
        if (line.first > 0) EXPECT_EQ(std::string("several words here")[line.first - 1], ' ');
    settings.bestFit = false;
    settings.size = found + 1;
    // Overflow keeps lines that don't fit, so the height of the next larger size can show that it
    // passes 60.
    settings.down = TextHeight::Overflow;
    layout.Build("several words here", settings);
    EXPECT_GT(layout.Size().y, 60);
}

TEST(TextLayout, WrapsAndAligns) {
    TextSettings settings = InArea(60, 100);
    settings.alignment = Alignment::LowerRight;
    TextLayout layout;
    layout.Build("aaa aaa aaa", settings);
    ASSERT_GT(layout.Lines().size(), 1u);
    const Vertex& last = layout.Vertices()[layout.Vertices().size() - 2]; // bottom right
    EXPECT_NEAR(last.position.x, 60, 2);
    EXPECT_NEAR(last.position.y, 0, 8);
    EXPECT_EQ(layout.Lines().size(),
              static_cast<size_t>(std::lround(TextLayout::PreferredHeight("aaa aaa aaa", settings) /
                                              TextLayout::PreferredHeight("a", settings))));
}

TEST(TextLayout, LinesWithoutRoomAreLeftOutAndTakeNone) {
    TextSettings settings = InArea(60, 50);
    settings.alignment = Alignment::MiddleLeft;
    TextLayout twoLines, fiveLines;
    twoLines.Build("a\nb", settings);
    fiveLines.Build("a\nb\nc\nd\ne", settings);
    // Were the left out lines counted, the block centred in the area would be taller and its first
    // line would stand elsewhere.
    EXPECT_EQ(fiveLines.Vertices()[0].position.y, twoLines.Vertices()[0].position.y);
    EXPECT_GT(WidthOf(fiveLines, 2), 0);
    EXPECT_EQ(WidthOf(fiveLines, 4), 0);
    TextLayout dots;
    dots.Build("a\n…", settings);
    // Character 2 is "b" in one text and "…" in the other; equal widths show that the last visible
    // line was replaced by dots.
    EXPECT_EQ(WidthOf(fiveLines, 2), WidthOf(dots, 2)) << "the last one tells of the rest";
}

TEST(TextLayout, BalancedLinesLeaveNoLastWordAlone) {
    const auto linesOf = [](std::string_view text, bool balanced) {
        TextSettings settings = InArea(210, 100);
        settings.balanced = balanced;
        TextLayout layout;
        layout.Build(text, settings);
        std::vector<size_t> ends;
        for (const auto& line : layout.Lines()) ends.push_back(line.end);
        return ends;
    };
    // A line's end counts the blank it was wrapped at: "Collect 20 coins in one " is 24 long, and
    // "Collect 20 coins " is 17.
    EXPECT_EQ(linesOf("Collect 20 coins in one run", false), (std::vector<size_t>{24, 27}));
    EXPECT_EQ(linesOf("Collect 20 coins in one run", true), (std::vector<size_t>{17, 27}));
    EXPECT_EQ(linesOf("One\nof two lines", true), linesOf("One\nof two lines", false));
    // The third paragraph starts at 19, so its break at 17 becomes 36. The closing line break
    // counts up to 47 and opens an empty line that ends there too.
    EXPECT_EQ(linesOf("Two lines\nof four:\nCollect 20 coins in one run\n", true),
              (std::vector<size_t>{10, 19, 36, 47, 47}));
}

TEST(Font, TheSheetGrowsOnlyForWhatIsShownAtOnce) {
    const auto font = Font::Read(*Files::ReadBytes(FindSystemFont("LeagueSpartan-Bold.otf")), "ui/title");
    const int firstSide = font->Glyphs().Width();
    const auto showAlphabet = [&](int pixels) {
        for (char32_t letter = 'A'; letter <= 'Z'; ++letter) font->Get(letter, pixels);
    };
    for (int pixels = 100; pixels < 130; ++pixels) {
        showAlphabet(pixels);
        // These frames let the letters of the last size fall out of use, so the next size can take
        // their room.
        for (int frame = 0; frame < 60; ++frame) Clock::BeginFrame();
    }
    EXPECT_GT(font->Version(), 1u);
    EXPECT_EQ(font->Glyphs().Width(), firstSide);

    // No frame begins between these 15 sizes, so their 390 letters count as shown at once and
    // can't replace each other.
    for (int pixels = 130; pixels < 145; ++pixels) showAlphabet(pixels);
    EXPECT_GT(font->Glyphs().Width(), firstSide);
}

TEST(Font, TruncatedFileIsAnErrorWithItsName) {
    auto file = Files::ReadBytes(FindSystemFont("LeagueSpartan-Bold.otf"));
    ASSERT_TRUE(file);
    for (size_t length : {size_t(0), size_t(3), size_t(11), size_t(100), file->size() / 2, file->size() - 10}) {
        Bytes part(file->begin(), file->begin() + static_cast<ptrdiff_t>(length));
        try {
            Font::Read(part, "ui/title");
            // This doesn't leave the loop, so the other lengths are still tried.
            ADD_FAILURE() << length;
        } catch (const ContentError& error) {
            EXPECT_EQ(std::string(error.what()), "ui/title is no whole font file");
        }
    }
    EXPECT_GT(Font::Read(*file, "ui/title")->Advance('m'), Font::Default().Advance('i'));
}
