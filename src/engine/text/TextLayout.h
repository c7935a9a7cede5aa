#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Vertex.h"
#include "engine/text/Alignment.h"
#include "engine/text/Font.h"

namespace Engine {

enum class TextOverflow : int { Wrap, Overflow };   // across
enum class TextHeight : int { Truncate, Overflow }; // down

/// How a text looks, as content writes it.
struct TextStyle {
    Ref<Font> font; // none: the game's own
    int size = 14;
    bool bold = false, rich = true;
    Alignment alignment = Alignment::UpperLeft;
    bool alignByGeometry = false; // by what is drawn, not by the room that letters take
    TextOverflow across = TextOverflow::Wrap;
    TextHeight down = TextHeight::Truncate;
    float lineSpacing = 1;
    float letterSpacing = 0;
    bool evenDigits = false; // all digits are equally wide, so that a number that counts stands still
    bool bestFit = false;    // the largest size at which all of it fits
    int leastSize = 10, mostSize = 40;
    bool balanced = false; // paragraphs of two or three lines have lines of like length, so that no word stands alone
};

/// All that its layout depends on.
struct TextSettings : TextStyle {
    Colour colour = White;
    Vector2 area{0};
    Vector2 pivot{0}; // of the area, where the origin lies
    float pixelsPerUnit = 1;
};

/// Lays out a text. Every character has exactly four vertices, in order: top left, top right, bottom right, bottom
/// left; blanks and the characters of tags too. Tags: <b>, <color=#RRGGBBAA>, <size=20>, and <quad name=x width=1.5/>,
/// whose "<" owns an empty cell of width times font size.
class TextLayout {
public:
    void Build(std::string_view text, const TextSettings& settings);
    const std::vector<Vertex>& Vertices() const { return vertices; }
    int CharacterCount() const { return static_cast<int>(characters.size()); }
    Vector2 Size() const { return size; }       // the room it takes
    int FoundSize() const { return foundSize; } // in pixels; by best fit, if that is on

    struct Line {
        size_t first = 0, end = 0; // characters
        float top = 0, height = 0, ascent = 0, width = 0;
        Vector2 pen{0}; // where its base line begins
    };
    const std::vector<Line>& Lines() const { return lines; }
    /// Where the pen stood before this character, on its base line; behind the last one for any higher number.
    Vector2 PenAt(size_t character) const;

    /// Which version of the font's texture the vertices belong to.
    uint32_t FontVersion() const { return fontVersion; }

    /// Without limits across; as high as it needs in the area's width.
    static float PreferredWidth(std::string_view text, const TextSettings& settings);
    static float PreferredHeight(std::string_view text, const TextSettings& settings);

private:
    struct Character {
        char32_t code = 0;
        float size = 0;  // 0: the text's
        float cell = -1; // of a quad tag: width by height
        Colour32 colour;
        bool bold = false, hidden = false;
        float x = 0, width = 0;
    };
    void Parse(std::string_view text, const TextSettings& settings);
    size_t ReadTag(size_t at, const TextSettings& settings);
    float Width(const Character& character, const TextSettings& settings, float textSize) const;
    size_t EndOfLine(size_t first, float widest, float letterSpacing, bool& cutsWord) const;
    float BalancedWidth(size_t first, float widest, float letterSpacing) const;
    bool Arrange(const TextSettings& settings, float textSize, bool balanced); // does it fit?
    void Emit(const TextSettings& settings, float textSize);

    std::u32string points;
    std::vector<Character> characters;
    std::vector<Line> lines;
    std::vector<Vertex> vertices;
    std::vector<Character> open; // tags, innermost last
    Vector2 size{0};
    int foundSize = 0;
    uint32_t fontVersion = 0;
};

}
