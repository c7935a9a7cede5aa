#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Texture.h"
#include "engine/drawing/Vertex.h"
#include "engine/objects/Callbacks.h"

namespace Engine {

/// A typeface with one texture of glyphs. What it lacks comes from the system's fonts; what they lack shows as a box.
class Font : public Asset {
public:
    struct Glyph {
        Rect place;      // around the pen, y up, in pixels
        Rect uv;
        float advance = 0;
    };

    ~Font() override;
    static std::unique_ptr<Font> Read(std::vector<uint8_t> file, std::string_view name);
    static Font& Default();

    const Glyph& Get(char32_t character, int size, bool bold = false);
    float Kerning(char32_t left, char32_t right, int size) const;
    float LineHeight(int size) const;
    float Ascent(int size) const;
    Texture& Glyphs();

    /// The texture was built anew: texts lay themselves out again. Held back while `HoldRebuilds` lives.
    static CallbackList<Font&>& OnRebuilt();
    class HoldRebuilds {
    public:
        HoldRebuilds();
        ~HoldRebuilds();
    };

private:
    struct Face;
    std::unique_ptr<Face> face;
};

enum class TextAlignment : int { UpperLeft, UpperCentre, UpperRight, MiddleLeft, MiddleCentre, MiddleRight, LowerLeft, LowerCentre, LowerRight };
enum class TextOverflow : int { Wrap, Overflow };   // across
enum class TextHeight : int { Truncate, Overflow }; // down

struct TextSettings {
    Ref<Font> font;
    int size = 14;
    bool bold = false, rich = true;
    Colour colour = White;
    TextAlignment alignment = TextAlignment::UpperLeft;
    bool alignByGeometry = false;
    TextOverflow across = TextOverflow::Wrap;
    TextHeight down = TextHeight::Truncate;
    float lineSpacing = 1;
    bool bestFit = false;
    int leastSize = 10, mostSize = 40;
    Vector2 area{0};
    Vector2 pivot{0};
    float pixelsPerUnit = 1;
};

using TextVertex = Vertex;

/// Lays out a text. Every character has exactly four vertices, in order: top left, top right, bottom right, bottom left;
/// blanks and the characters of tags too. Tags: <b>, <color=#RRGGBBAA>, <size=20>, and <quad name=x width=1.5/>, whose "<"
/// owns an empty cell of width times font height.
class TextLayout {
public:
    void Build(std::string_view text, const TextSettings& settings);
    const std::vector<TextVertex>& Vertices() const { return vertices; }
    int CharacterCount() const { return characterCount; }
    int LineCount() const { return static_cast<int>(lines.size()); }
    Vector2 Size() const { return size; }            // what it covers
    int FoundSize() const { return foundSize; }      // by best fit
    struct Line { int first = 0; float top = 0, height = 0; };
    const std::vector<Line>& Lines() const { return lines; }
    static Vector2 PreferredSize(std::string_view text, const TextSettings& settings);

private:
    std::vector<TextVertex> vertices;
    std::vector<Line> lines;
    Vector2 size{0};
    int characterCount = 0, foundSize = 0;
};

void RegisterText();

}
