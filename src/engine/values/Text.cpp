/*
 * Decodes UTF-8 into code points, works on them and encodes them again. Changes of case and
 * comparison for readers pass through TakeCodePoint, which eats the front of a view, and the
 * results of the former through AppendCodePoint, which adds to the end of a string. Trimming,
 * splitting, joining and replacing work on bytes and leave the encoding alone. The one shared
 * state is the locale for letter cases, which is made at its first use and kept.
 */
#include "engine/values/Text.h"

#include <algorithm>
#include <cwctype>
#include <locale.h>

namespace Engine {
namespace {

constexpr char32_t Unreadable = 0xFFFD;

/// Takes one code point from the front of a text that isn't empty.
char32_t TakeCodePoint(std::string_view& text) {
    auto byte = [&](size_t index) { return static_cast<uint8_t>(text[index]); };
    // The text must hold at least one byte, as this reads it unchecked; the loops below test
    // empty() before each call.
    uint8_t first = byte(0);
    // The lead byte tells the length; 0 marks a byte that can't begin a character, which is a
    // continuation byte (0x80 to 0xBF) or 0xF8 and above.
    size_t length = first < 0x80 ? 1 : first < 0xC0 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF8 ? 4 : 0;
    // The mask strips the length bits. For C3 A9 the length is 2, so 0xC3 & 0x1F gives 3, and the
    // loop makes 3 << 6 | 0x29 = 0xE9, "é".
    char32_t point = length == 1 ? first : first & (0x7F >> length);
    bool good = length > 0 && length <= text.size();
    for (size_t i = 1; good && i < length; ++i) {
        good = (byte(i) & 0xC0) == 0x80;
        point = point << 6 | (byte(i) & 0x3F);
    }
    // The smallest point that needs each length, so that a longer spelling than necessary is
    // refused: C0 80 would give 0, which is below 0x80. Surrogates and points above 0x10FFFF are
    // refused too.
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    good = good && point >= least[length] && point <= 0x10FFFF && (point < 0xD800 || point > 0xDFFF);
    // A bad sequence costs one byte only, so a sound character right after it is still read. It
    // also means that each call shortens the text and the callers' loops end.
    text.remove_prefix(good ? length : 1);
    return good ? point : Unreadable;
}

void AppendCodePoint(std::string& text, char32_t point) {
    // Surrogates and too large points have no UTF-8 form, so callers may pass any number and still
    // get well-formed text.
    if (point > 0x10FFFF || (point >= 0xD800 && point <= 0xDFFF)) point = Unreadable;
    auto tail = [&](int shift) { text += static_cast<char>(0x80 | (point >> shift & 0x3F)); };
    if (point < 0x80)
        text += static_cast<char>(point);
    else if (point < 0x800) {
        text += static_cast<char>(0xC0 | point >> 6);
        tail(0);
    } else if (point < 0x10000) {
        text += static_cast<char>(0xE0 | point >> 12);
        tail(6);
        tail(0);
    } else {
        text += static_cast<char>(0xF0 | point >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

locale_t LetterCases() {
    // Null if the system lacks this locale; letters beyond ASCII then keep their case.
    static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return locale;
}

char32_t LowerPoint(char32_t point) {
    if (point < 0x80) return point >= 'A' && point <= 'Z' ? point + 32 : point;
    return LetterCases() ? static_cast<char32_t>(towlower_l(static_cast<wint_t>(point), LetterCases())) : point;
}

char32_t UpperPoint(char32_t point) {
    if (point < 0x80) return point >= 'a' && point <= 'z' ? point - 32 : point;
    return LetterCases() ? static_cast<char32_t>(towupper_l(static_cast<wint_t>(point), LetterCases())) : point;
}

std::string MapPoints(std::string_view text, char32_t (*map)(char32_t)) {
    std::string result;
    // Only a first guess: a bad byte grows to the three bytes of U+FFFD, and some letters change
    // length with their case.
    result.reserve(text.size());
    while (!text.empty()) AppendCodePoint(result, map(TakeCodePoint(text)));
    return result;
}

/// The small letter without its accent.
char32_t PlainLetter(char32_t point) {
    constexpr char32_t first = 0xDF;
    static constexpr std::string_view plain = // U+00DF to U+017F; a blank stays as it is
        "saaaaaaaceeeeiiiidnooooo ouuuuyty"
        "aaaaaaccccccccddddeeeeeeeeeegggggggghhhhiiiiiiiiiiiijjkkkllllllllll"
        "nnnnnnnnnoooooooorrrrrrssssssssttttttuuuuuuuuuuuuwwyyyzzzzzzs";
    static_assert(plain.size() == 0x180 - first);
    // Capitals are lowered first, so the table needs small letters only: "É" becomes U+00E9, index
    // 0xE9 - 0xDF = 10, which is "e".
    point = LowerPoint(point);
    if (point < first || point >= 0x180 || plain[point - first] == ' ') return point;
    return static_cast<char32_t>(plain[point - first]);
}

}

std::string ToLower(std::string_view text) { return MapPoints(text, LowerPoint); }
std::string ToUpper(std::string_view text) { return MapPoints(text, UpperPoint); }

bool SameLetters(std::string_view a, std::string_view b) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    // Texts of different length are unequal, as both ends are given. Bytes of longer characters
    // lie outside A to Z and must match exactly.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

std::string_view WithoutBlanks(std::string_view text) {
    constexpr std::string_view blanks = " \t\n\v\f\r";
    size_t first = text.find_first_not_of(blanks);
    // For nothing but blanks the result is empty. Otherwise a last non-blank surely exists, so the
    // second search can't fail.
    return first == std::string_view::npos ? std::string_view()
                                           : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string Trim(std::string_view text) { return std::string(WithoutBlanks(text)); }
bool IsBlank(std::string_view text) { return WithoutBlanks(text).empty(); }

std::vector<std::string> Split(std::string_view text, char separator, bool keepEmpty) {
    std::vector<std::string> parts;
    // The "<=" lets a separator at the end yield a last empty part: "a," gives "a" and "". An
    // empty text gives one empty part, or none without keepEmpty.
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find(separator, start), text.size());
        if (keepEmpty || end > start) parts.emplace_back(text.substr(start, end - start));
        start = end + 1;
    }
    return parts;
}

std::string Join(std::span<const std::string> parts, std::string_view separator) {
    std::string result;
    for (const std::string& part : parts) {
        // Compares addresses, not contents, so a later part that equals the first still gets its
        // separator.
        if (&part != &parts.front()) result += separator;
        result += part;
    }
    return result;
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
    // An empty text is found at every position, so the loop below might never end.
    if (what.empty()) return text;
    // Goes on behind what was put in, so replacing "a" with "aa" doesn't find its own result
    // again.
    for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

int CompareForReaders(std::string_view a, std::string_view b) {
    std::string_view restA = a, restB = b;
    while (!restA.empty() && !restB.empty()) {
        char32_t x = PlainLetter(TakeCodePoint(restA)), y = PlainLetter(TakeCodePoint(restB));
        if (x != y) return x < y ? -1 : 1;
    }
    // One text is the beginning of the other, so the shorter comes first.
    if (restA.empty() != restB.empty()) return restA.empty() ? -1 : 1;
    // Settles ties by bytes, so 0 means identical texts and a sort stays definite: "Zoe" comes
    // before "Zoë", since 0x65 is below 0xC3.
    int order = a.compare(b);
    return order < 0 ? -1 : order > 0;
}

std::u32string ToCodePoints(std::string_view text) {
    std::u32string points;
    // A point takes at least one byte, so this is always enough room.
    points.reserve(text.size());
    ToCodePoints(text, points);
    return points;
}

void ToCodePoints(std::string_view text, std::u32string& points) {
    points.clear();
    while (!text.empty()) points += TakeCodePoint(text);
}

std::string FromCodePoints(std::u32string_view points) {
    std::string text;
    text.reserve(points.size());
    for (char32_t point : points) AppendCodePoint(text, point);
    return text;
}

}
