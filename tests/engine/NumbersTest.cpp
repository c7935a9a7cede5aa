/*
 * Turns numbers into text and back and compares both directions. Without a pattern the text is the
 * shortest that reads back as the same value; with one it follows the pattern or throws a
 * FormatError. The parsers return an empty optional for a text they cannot take whole.
 */
#include "engine/values/Numbers.h"

#include "engine/base/Error.h"
#include "engine/maths/Random.h"

using namespace Engine;

namespace {

TEST(Numbers, ShortestTextsReadBackTheSame) {
    // Size alone does not decide the form: 1E+15 takes an exponent, while 1234567890123456, though
    // larger, is written out because it needs all its digits.
    const std::pair<double, const char*> texts[] = {{0, "0"},
                                                    {-0.0, "-0"},
                                                    {-5, "-5"},
                                                    {0.1, "0.1"},
                                                    {1e21, "1E+21"},
                                                    {1e15, "1E+15"},
                                                    {1e14, "100000000000000"},
                                                    {1234567890123456, "1234567890123456"},
                                                    {-1.5e-5, "-1.5E-05"},
                                                    {0.0001, "0.0001"},
                                                    {5e-324, "5E-324"},
                                                    {1.7976931348623157e308, "1.7976931348623157E+308"},
                                                    {INFINITY, "Infinity"},
                                                    {-INFINITY, "-Infinity"}};
    for (auto& [value, text] : texts) {
        EXPECT_EQ(ToText(value), text);
        EXPECT_EQ(ParseDouble(text), value) << text;
    }
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(NAN), "NaN");
    EXPECT_TRUE(std::isnan(*ParseDouble("NaN")));
    RandomSource random(1);
    for (int i = 0; i < 2000; ++i) {
        // Random bits reach every size of double, from the tiniest to infinity. NaN is left out
        // because it never equals itself.
        double value = std::bit_cast<double>(uint64_t(random.Next()) << 32 | random.Next());
        if (!std::isnan(value)) EXPECT_EQ(ParseDouble(ToText(value)), value);
    }
}

TEST(Numbers, Patterns) {
    // Halves round away from zero, as 0.125 to 0.13 and 0.5 to 1. A negative value that rounds to
    // nothing loses its sign, so -0.001 gives 0.00.
    struct {
        double value;
        const char *pattern, *text;
    } cases[] = {{5, "D2", "05"},           {-5, "D3", "-005"},      {1234567, "#,0", "1,234,567"},
                 {-1234, "#,0", "-1,234"},  {0, "#,0", "0"},         {999, "#,0", "999"},
                 {2.5, "F2", "2.50"},       {0.125, "F2", "0.13"},   {9.996, "F2", "10.00"},
                 {-0.001, "F2", "0.00"},    {1e-30, "F2", "0.00"},   {0.5, "F0", "1"},
                 {1234.5, "N1", "1,234.5"}, {0.125, "P", "12.50 %"}, {3.14159, "0.00", "3.14"},
                 {3, "0.#", "3"},           {3.25, "0.#", "3.3"},    {0.5, "#.##", ".5"},
                 {0.07, "0 %", "7 %"},      {7, "000", "007"},       {12, "0 m", "12 m"}};
    for (auto& [value, pattern, text] : cases) {
        EXPECT_EQ(ToText(value, pattern), text) << value << ' ' << pattern;
        // Whole values go through the integer overload too, which must give the same text.
        if (value == std::floor(value))
            EXPECT_EQ(ToText(static_cast<int>(value), pattern), text) << value << ' ' << pattern;
    }
    // This value has no positive counterpart in 64 bits, so it cannot simply be negated before its
    // digits are written.
    EXPECT_EQ(ToText(INT64_MIN, "#,0"), "-9,223,372,036,854,775,808");
    EXPECT_EQ(ToText(UINT64_MAX, "X"), "FFFFFFFFFFFFFFFF");
    EXPECT_EQ(ToText(10, "x4"), "000a");
    for (const char* pattern : {"Q", "Q2", "abc", "0a0", "%"}) EXPECT_THROW(ToText(1, pattern), FormatError) << pattern;
}

TEST(Numbers, Parsing) {
    EXPECT_EQ(ParseInt64(" 42\t"), 42);
    EXPECT_EQ(ParseInt64("+7"), 7);
    EXPECT_EQ(ParseInt64("-9223372036854775808"), INT64_MIN);
    EXPECT_EQ(ParseUInt64("18446744073709551615"), UINT64_MAX);
    EXPECT_EQ(ParseInt("2147483648"), std::nullopt);
    EXPECT_EQ(ParseDouble(" -1.5e3 "), -1500);
    EXPECT_EQ(ParseDouble(".5"), 0.5);
    // Hexadecimal, short names for infinity and signs in a row are refused, and 1e999 gives
    // nothing where it might have become infinity.
    for (const char* text :
         {"", " ", "12abc", "1 2", "+-1", "--1", "0x10", "1.5.2", "9223372036854775808", "inf", "nan", "1e999"}) {
        EXPECT_EQ(ParseInt64(text), std::nullopt) << text;
        // One past INT64_MAX fails as an integer but is a valid double, so it is skipped here.
        if (std::string_view(text) != "9223372036854775808") EXPECT_EQ(ParseDouble(text), std::nullopt) << text;
    }
}

}
