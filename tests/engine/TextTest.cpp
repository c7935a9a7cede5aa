/*
 * Checks formatting with numbered places, letter case, splitting, sorting for readers and the way
 * between UTF-8 and code points, including what malformed input gives.
 */
#include "engine/base/Error.h"
#include "engine/values/Format.h"

using namespace Engine;

namespace {

TEST(Text, CompositeTexts) {
    EXPECT_EQ(Format("{0:D2}:{1:D2}", 5, 7u), "05:07");
    EXPECT_EQ(Format("{1} {0} {1}", "a", std::string("b")), "b a b");
    // Widths count characters, not bytes: "é" has two bytes and still gets three blanks. A
    // negative width pads on the right, and 0.25 rounds up to 0.3.
    EXPECT_EQ(Format("[{0,4}|{0,-4}|{1,3:F1}]", "é", 0.25f), "[   é|é   |0.3]");
    // Doubled braces give one, and a null text gives nothing.
    EXPECT_EQ(Format("{{{0}}} {1}{2}", true, static_cast<const char*>(nullptr), DateTime(2024, 3, 15, 18, 5, 9)),
              "{True} 03/15/2024 18:05:09");
    EXPECT_EQ(Format("{0:yyyy-MM-dd HH:mm}", DateTime(2024, 3, 15, 18, 5)), "2024-03-15 18:05");
    // Without arguments the text comes back untouched, even with an open brace.
    EXPECT_EQ(Format("{as} {it} {is"), "{as} {it} {is");
    // With one argument, index 1 is already out of range.
    for (const char* text : {"{1}", "{", "}", "{0", "{x}", "{-1}", "{0,y}", "{}", "{0:Q}"})
        EXPECT_THROW(Format(text, 1), FormatError) << text;
}

TEST(Text, LettersAndParts) {
    EXPECT_EQ(ToLower("ÀÉ World ŁΩЖ"), "àé world łωж");
    // "ß" has no single capital in common use, so it stays.
    EXPECT_EQ(ToUpper("ß é łωж1"), "ß É ŁΩЖ1");
    EXPECT_EQ(Split("a,,b,", ','), (std::vector<std::string>{"a", "", "b", ""}));
    EXPECT_EQ(Split("a,,b,", ',', false), (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(Split("", ',').size(), 1u);
    EXPECT_EQ(Join(Split("a,b", ','), ", "), "a, b");
    // What was put in isn't searched again, or this would never end.
    EXPECT_EQ(Replace("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(Trim(" \t a b\n"), "a b");

    std::vector<std::string> names{"Zypern", "Österreich", "oman", "Åland", "Albanien", "Oman", "Türkei", "Tunesien"};
    std::sort(names.begin(), names.end(), [](auto& a, auto& b) { return CompareForReaders(a, b) < 0; });
    // Accents don't move a word away from its base letter, and case decides only between equal
    // words.
    EXPECT_THAT(
        names, testing::ElementsAre("Åland", "Albanien", "Oman", "oman", "Österreich", "Tunesien", "Türkei", "Zypern"));
}

TEST(Text, CodePoints) {
    std::u32string points = U"a\u00e9\u20ac\U0001F600";
    EXPECT_EQ(ToCodePoints("aé€😀"), points);
    EXPECT_EQ(FromCodePoints(points), "aé€😀");
    // Too long forms, halves of pairs, cut ends and stray bytes.
    EXPECT_EQ(ToCodePoints("\xC0\x80|\xED\xA0\x80|\xE2\x82|\x80|\xF5"),
              U"\uFFFD\uFFFD|\uFFFD\uFFFD\uFFFD|\uFFFD\uFFFD|\uFFFD|\uFFFD");
}

}
