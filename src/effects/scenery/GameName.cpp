/*
 * Sets the name's letters from outlines in a common measure, 100 units high, one after the other
 * from the left. The O is left open, and its middle is handed back for the caller to put the sun
 * there.
 */
#include "effects/scenery/GameName.h"

#include "engine/base/Error.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

struct Letter {
    char letter;
    float width, gap; // gap: to the next one
    const char* outline;
};
constexpr Letter Letters[]{
    {'V', 112, 2, "M0 0 L37 0 L58 58 L76 0 L112 0 L75 100 L41 100 Q13 58 0 0 Z"},
    {'E', 73, 8, "M0 0 L73 0 L66 25 L33 25 L33 38 L63 38 L57 61 L33 61 L33 75 L73 75 L66 100 L0 100 Z"},
    {'L', 66, 4, "M0 0 L33 0 L33 74 L69 74 L62 100 L0 100 Z"},
    {'M', 126, 8,
     "M0 100 Q18 54 25 0 L45 0 L63 42 L81 0 L101 0 L126 100 L92 100 L85 58 L69 92 L57 92 L41 58 L34 100 Z"},
    {'O', 104, 8, ""},
    {'R', 86, 1,
     "M0 0 L45 0 C68 0 82 14 82 34 C82 48 74 59 62 64 L86 100 L48 100 L33 73 L33 100 L0 100 Z "
     "M33 25 L43 25 C48 25 51 29 51 34 C51 39 48 43 43 43 L33 43 Z"},
    {'A', 110, 0, "M0 100 Q32 52 43 0 L72 0 L110 100 L74 100 L69 83 L40 83 L33 100 Z M47 60 L62 60 L56 34 Z"},
};

// Only the capitals in the table are known; anything else throws.
const Letter& LetterOf(char wanted) {
    for (const Letter& letter : Letters)
        if (letter.letter == wanted) return letter;
    throw ArgumentError(std::string("the name has no ") + wanted);
}

}

Vector2 GameName::Paint(Painter& painter, std::string_view letters, Vector2 at, float scale, Colour colour) {
    Vector2 sun{0};
    for (char wanted : letters) {
        const Letter& letter = LetterOf(wanted);
        if (wanted == 'O')
            sun = at + Vector2(letter.width, LetterHeight) * (scale / 2);
        else
            painter.Fill(FlatShape(letter.outline).Placed(at, scale), colour);
        // The O moves the place on like the others, which keeps its gap free.
        at.x += (letter.width + letter.gap) * scale;
    }
    return sun;
}

// In the outlines' own units, so the caller applies the scale. The gap after the last letter does
// not count: "VE" is 112 + 2 + 73 = 187.
float GameName::Width(std::string_view letters) {
    float width = 0;
    for (char letter : letters) width += LetterOf(letter).width + LetterOf(letter).gap;
    return letters.empty() ? 0 : width - LetterOf(letters.back()).gap;
}

}
