#include "engine/text/TextLayout.h"

#include "engine/maths/Maths.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"

namespace Engine {
namespace {

constexpr char32_t WideBlank = 0x205F;

bool ShowsNothing(char32_t c) {
    return c == ' ' || c == '\n' || c == '\r' || c == '\t' || c == WideBlank || c == 0xA0 || c == 0x200B;
}
bool EndsWord(char32_t c) { return ShowsNothing(c) && c != 0xA0; }

/// Scripts that are written without blanks may go on in the next line anywhere but before closing signs.
bool MayStartLine(char32_t c) {
    static constexpr std::u32string_view Closing = U"、。，．：；！？）」』】》〉…ー・";
    return ((c >= 0x2E80 && c < 0xAC00) || (c >= 0xF900 && c < 0xFFF0)) && Closing.find(c) == Closing.npos;
}

Font& FontOf(const TextSettings& settings) { return settings.font ? *settings.font : Font::Default(); }

/// The value of `name` in the inside of a tag: "quad name=a width=1.5/".
std::u32string_view TagValue(std::u32string_view inside, std::u32string_view name) {
    for (size_t at = inside.find(name); at != inside.npos; at = inside.find(name, at + 1)) {
        if (at > 0 && inside[at - 1] != ' ' && inside[at - 1] != WideBlank) continue;
        if (at + name.size() >= inside.size() || inside[at + name.size()] != '=') continue;
        const size_t from = at + name.size() + 1;
        size_t end = from;
        while (end < inside.size() && inside[end] != ' ' && inside[end] != WideBlank && inside[end] != '/') ++end;
        return inside.substr(from, end - from);
    }
    return {};
}

float TagNumber(std::u32string_view text) {
    std::array<char, 32> plain{};
    for (size_t i = 0; i < text.size() && i + 1 < plain.size(); ++i)
        plain[i] = text[i] < 128 ? static_cast<char>(text[i]) : '?';
    const float value = std::strtof(plain.data(), nullptr);
    return value > 0 && value < 1000 ? value : 0;
}

}

/// Answers the index behind the tag that begins here, or the given index when there is none.
size_t TextLayout::ReadTag(size_t at, const TextSettings& settings) {
    const size_t close = points.find(U'>', at);
    if (close == points.npos || close == at + 1) return at;
    const std::u32string_view inside(points.data() + at + 1, close - at - 1);
    const std::u32string_view name = inside.substr(0, inside.find_first_of(U" =\u205F"));
    static constexpr std::array<std::u32string_view, 4> Pairs{U"b", U"i", U"color", U"size"};

    Character look =
        open.empty() ? Character{.colour = ToColour32(settings.colour), .bold = settings.bold} : open.back();
    if (name == U"quad") {
        const std::u32string_view width = TagValue(inside, U"width");
        look.cell = width.empty() ? 1 : TagNumber(width);
    } else if (name[0] == '/') {
        if (std::find(Pairs.begin(), Pairs.end(), name.substr(1)) == Pairs.end()) return at;
        if (!open.empty()) open.pop_back();
    } else if (std::find(Pairs.begin(), Pairs.end(), name) != Pairs.end()) {
        if (name == U"b") look.bold = true;
        if (name == U"size") look.size = TagNumber(TagValue(inside, name));
        if (name == U"color") {
            const std::u32string_view value = TagValue(inside, name);
            std::array<char, 12> plain{};
            for (size_t i = 0; i < value.size() && i + 1 < plain.size(); ++i)
                plain[i] = value[i] < 128 ? static_cast<char>(value[i]) : '?';
            if (auto colour = ColourFromText(plain.data())) look.colour = ToColour32(*colour);
        }
        open.push_back(look);
    } else {
        return at;
    }
    for (size_t i = at; i <= close; ++i) {
        Character& character = characters.emplace_back(look);
        character.code = points[i];
        character.hidden = true;
        if (i > at) character.cell = -1;
    }
    return close + 1;
}

void TextLayout::Parse(std::string_view text, const TextSettings& settings) {
    ToCodePoints(text, points);
    characters.clear();
    open.clear();
    const Character plain{.colour = ToColour32(settings.colour), .bold = settings.bold};
    for (size_t i = 0; i < points.size();) {
        if (settings.rich && points[i] == '<')
            if (const size_t behind = ReadTag(i, settings); behind != i) {
                i = behind;
                continue;
            }
        characters.push_back(open.empty() ? plain : open.back());
        characters.back().code = points[i++];
    }
}

static bool IsEvenDigit(char32_t code, const TextSettings& settings) {
    return settings.evenDigits && code >= '0' && code <= '9';
}
/// That of a digit of middling width: the widest would leave holes round a 1.
static float EvenDigitWidth(Font& font) { return font.Advance('5'); }

float TextLayout::Width(const Character& character, const TextSettings& settings, float textSize) const {
    const float own = character.size > 0 ? character.size : textSize;
    if (character.cell >= 0) return character.cell * own;
    if (character.hidden || character.code == '\n' || character.code == '\r' || character.code == 0x200B) return 0;
    const char32_t code = character.code == WideBlank || character.code == '\t' ? U' ' : character.code;
    if (IsEvenDigit(code, settings)) return EvenDigitWidth(FontOf(settings)) * own + settings.letterSpacing;
    return FontOf(settings).Advance(code) * own + settings.letterSpacing;
}

static bool EndsParagraph(char32_t code, bool isHidden) { return code == '\n' && !isHidden; }

/// Where the line that begins at `first` ends, if it may be so wide. A word longer than that is cut, which is told.
size_t TextLayout::EndOfLine(size_t first, float widest, float letterSpacing, bool& cutsWord) const {
    size_t mayBreak = first; // the index before which the line may end
    float x = 0;
    for (size_t i = first; i < characters.size(); ++i) {
        const Character& character = characters[i];
        if (i > first && !character.hidden && MayStartLine(character.code)) mayBreak = i;
        if (i > first && !ShowsNothing(character.code) && character.width > 0 &&
            x + character.width - letterSpacing > widest) {
            if (mayBreak > first) return mayBreak;
            cutsWord = true;
            return i;
        }
        x += character.width;
        if (EndsParagraph(character.code, character.hidden)) return i + 1;
        if (!character.hidden && EndsWord(character.code)) mayBreak = i + 1;
    }
    return characters.size();
}

/// The narrowest width in which the paragraph that begins at `first` needs no more lines. Scripts without blanks break
/// where they did.
float TextLayout::BalancedWidth(size_t first, float widest, float letterSpacing) const {
    constexpr int MostLines = 3, Steps = 6;
    size_t end = first;
    while (end < characters.size() && !EndsParagraph(characters[end].code, characters[end].hidden)) ++end;

    const auto isEnough = [&](float width, int lineCount) {
        bool cutsWord = false;
        size_t at = first;
        for (int i = 0; i < lineCount && at < end; ++i) at = EndOfLine(at, width, letterSpacing, cutsWord);
        return at >= end && !cutsWord;
    };
    int lineCount = 1;
    while (!isEnough(widest, lineCount))
        if (++lineCount > MostLines) return widest;
    bool cutsWord = false;
    if (lineCount == 1 || characters[EndOfLine(first, widest, letterSpacing, cutsWord) - 1].code != ' ') return widest;

    float least = widest / 2, most = widest;
    for (int i = 0; i < Steps; ++i) {
        const float middle = (least + most) / 2;
        (isEnough(middle, lineCount) ? most : least) = middle;
    }
    return most;
}

bool TextLayout::Arrange(const TextSettings& settings, float textSize, bool balanced) {
    const Font& font = FontOf(settings);
    const bool wraps = settings.across == TextOverflow::Wrap && settings.area.x > 0;
    const float limit = settings.area.x + 0.01f;
    for (Character& character : characters) character.width = Width(character, settings, textSize);
    lines.clear();
    size = Vector2(0);

    const auto addLine = [&](size_t first, size_t end) {
        Line line{.first = first, .end = end};
        float largest = first == end ? textSize : 0, x = 0;
        for (size_t i = first; i < end; ++i) {
            Character& character = characters[i];
            character.x = x;
            x += character.width;
            if (!ShowsNothing(character.code) || character.cell >= 0)
                line.width = std::max(line.width, x - (character.hidden ? 0 : settings.letterSpacing));
            if (!character.hidden || character.cell >= 0)
                largest = std::max(largest, character.size > 0 ? character.size : textSize);
        }
        if (largest == 0) largest = textSize;
        line.top = size.y;
        line.height = largest * font.LineHeight() * (lines.empty() ? 1 : settings.lineSpacing);
        line.ascent = line.height - largest * (font.LineHeight() - font.Ascent());
        size = {std::max(size.x, line.width), size.y + line.height};
        lines.push_back(line);
    };

    bool cutsWord = false, beginsParagraph = true;
    float widest = wraps ? limit : std::numeric_limits<float>::infinity();
    for (size_t first = 0; first < characters.size() || beginsParagraph;) {
        if (beginsParagraph && wraps) widest = balanced ? BalancedWidth(first, limit, settings.letterSpacing) : limit;
        const size_t end = EndOfLine(first, widest, settings.letterSpacing, cutsWord);
        addLine(first, end);
        beginsParagraph = end > first && EndsParagraph(characters[end - 1].code, characters[end - 1].hidden);
        first = end;
    }
    return !cutsWord && (settings.area.y <= 0 || size.y <= settings.area.y + 0.01f) &&
           (settings.area.x <= 0 || size.x <= limit);
}

/// The last lines are left out if the area hasn't room for them, but never the first.
static size_t LinesShown(const std::vector<TextLayout::Line>& lines, const TextSettings& settings) {
    size_t shown = lines.size();
    if (settings.down != TextHeight::Truncate) return shown;
    while (shown > 1 && lines[shown - 1].top + lines[shown - 1].height > settings.area.y + 0.01f) --shown;
    return shown;
}

void TextLayout::Emit(const TextSettings& settings, float textSize) {
    Font& font = FontOf(settings);
    const size_t linesShown = LinesShown(lines, settings);
    float height = size.y;
    if (linesShown < lines.size()) {
        height = lines[linesShown].top;
        // The last sign that leaves room for them becomes the dots that tell of the rest.
        const float room = settings.area.x - font.Advance(U'…') * textSize;
        const size_t first = lines[linesShown - 1].first;
        size_t dots = lines[linesShown - 1].end - 1;
        const auto canBeDots = [&](const Character& sign) {
            return !sign.hidden && !ShowsNothing(sign.code) && sign.cell < 0 && sign.x <= room;
        };
        while (dots > first && !canBeDots(characters[dots])) characters[dots--].hidden = true;
        characters[dots].code = U'…';
    }
    const float across = PartAcross(settings.alignment), down = PartDown(settings.alignment);
    const Vector2 corner = -settings.pivot * settings.area; // lower left
    const float top = corner.y + settings.area.y - (settings.area.y - height) * down;

    vertices.clear();
    float highest = -1e9f, lowest = 1e9f;
    for (size_t number = 0; number < lines.size(); ++number) {
        Line& line = lines[number];
        const float left = corner.x + (settings.area.x - line.width) * across;
        const float base = top - line.top - line.ascent;
        line.pen = {left, base};
        const size_t firstVertex = vertices.size();
        float leftmost = 1e9f, rightmost = -1e9f;
        for (size_t i = line.first; i < line.end; ++i) {
            const Character& character = characters[i];
            const float own = character.size > 0 ? character.size : textSize, x = left + character.x;
            Rect place{x, base, 0, 0}, uv;
            Colour32 colour = character.colour;
            if (character.cell >= 0) {
                // Its middle is that of the capitals.
                place = {x, base + (font.CapitalHeight() - 1) / 2 * own, character.cell * own, own};
                colour.a = 0;
            } else if (!character.hidden && number < linesShown && !ShowsNothing(character.code)) {
                const Font::Glyph& glyph =
                    font.Get(character.code, RoundToInt(own * settings.pixelsPerUnit), character.bold);
                place = {x + glyph.place.x * own, base + glyph.place.y * own, glyph.place.width * own,
                         glyph.place.height * own};
                if (IsEvenDigit(character.code, settings))
                    place.x += (EvenDigitWidth(font) - font.Advance(character.code)) / 2 * own;
                uv = glyph.uv;
            }
            const float right = place.x + place.width, up = place.y + place.height, uvRight = uv.x + uv.width,
                        uvUp = uv.y + uv.height;
            if (place.width > 0 && number < linesShown) {
                leftmost = std::min(leftmost, place.x);
                rightmost = std::max(rightmost, right);
                lowest = std::min(lowest, place.y);
                highest = std::max(highest, up);
            }
            vertices.push_back({{place.x, up, 0}, colour, {uv.x, uvUp}, {0, 0}});
            vertices.push_back({{right, up, 0}, colour, {uvRight, uvUp}, {0, 0}});
            vertices.push_back({{right, place.y, 0}, colour, {uvRight, uv.y}, {0, 0}});
            vertices.push_back({{place.x, place.y, 0}, colour, {uv.x, uv.y}, {0, 0}});
        }
        if (settings.alignByGeometry && rightmost >= leftmost) {
            const float by = corner.x + (settings.area.x - (rightmost - leftmost)) * across - leftmost;
            for (size_t i = firstVertex; i < vertices.size(); ++i) vertices[i].position.x += by;
            line.pen.x += by;
        }
    }
    if (settings.alignByGeometry && highest >= lowest) {
        const float by = corner.y + settings.area.y - (settings.area.y - (highest - lowest)) * down - highest;
        for (Vertex& vertex : vertices) vertex.position.y += by;
        for (Line& line : lines) line.pen.y += by;
    }
}

void TextLayout::Build(std::string_view text, const TextSettings& settings) {
    Parse(text, settings);
    int found = settings.size;
    if (settings.bestFit) {
        int least = std::max(settings.leastSize, 1), most = std::max(settings.mostSize, least);
        while (least < most) {
            const int middle = (least + most + 1) / 2;
            if (Arrange(settings, static_cast<float>(middle), false))
                least = middle;
            else
                most = middle - 1;
        }
        found = least;
    }
    const auto textSize = static_cast<float>(found);
    foundSize = RoundToInt(textSize * settings.pixelsPerUnit);
    Arrange(settings, textSize, settings.balanced);
    // New letters may make the font's texture anew; then those before them have moved.
    for (int i = 0; i < 3; ++i) {
        fontVersion = FontOf(settings).Version();
        Emit(settings, textSize);
        if (fontVersion == FontOf(settings).Version()) break;
    }
}

Vector2 TextLayout::PenAt(size_t character) const {
    for (const Line& line : lines)
        if (character < line.end) return {line.pen.x + characters[character].x, line.pen.y};
    if (lines.empty()) return Vector2(0);
    const Line& last = lines.back();
    if (last.first == last.end) return last.pen;
    return {last.pen.x + characters.back().x + characters.back().width, last.pen.y};
}

float TextLayout::PreferredWidth(std::string_view text, const TextSettings& settings) {
    static auto& layout = *new TextLayout;
    TextSettings wide = settings;
    wide.area = Vector2(0);
    layout.Parse(text, wide);
    layout.Arrange(wide, static_cast<float>(settings.bestFit ? settings.mostSize : settings.size), false);
    return layout.size.x;
}

float TextLayout::PreferredHeight(std::string_view text, const TextSettings& settings) {
    static auto& layout = *new TextLayout;
    TextSettings high = settings;
    high.area.y = 0;
    layout.Parse(text, high);
    layout.Arrange(high, static_cast<float>(settings.bestFit ? settings.mostSize : settings.size), false);
    return layout.size.y;
}

}
