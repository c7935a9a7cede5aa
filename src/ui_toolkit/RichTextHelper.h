#pragma once

#include <string>
#include <string_view>

namespace Engine {
class Text;
}

namespace Brenvik {

/// Takes placeholders out of texts. Positions count characters, not bytes.
class RichTextHelper {
public:
    struct Cut {
        std::u32string text;
        int start, end; // as they were given
    };
    /// Removes what stands from `start` to `end` together with the keys around it. Blanks outside such keys become
    /// U+205F, which keeps its cell where a line ends.
    static Cut FixUnformattedStringWithUnicodeCharacters(std::u32string text, std::u32string_view openingKey,
                                                         std::u32string_view closingKey, int start, int end);
    /// The size at which the label would show this text, in its own units.
    static float FontSizeOf(const Engine::Text& label, const std::string& shown);
};

}
