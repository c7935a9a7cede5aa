/*
 * Splits text in a single pass, keeping a nesting depth for quotes. Delimiters count only at depth
 * 0, so with commas and double quotes the text a,"b,c" gives two tokens: a and "b,c", quotes
 * included.
 */
#include "core/util/StringUtils.h"

#include "core/util/Assert.h"

namespace Brenvik {

std::vector<std::string> StringUtils::Split(std::string_view text, std::string_view delimiters, bool trimTokens,
                                            bool ignoreEmptyTokens, std::string_view quoteCharacters) {
    Assert::IsTrue(quoteCharacters.size() % 2 == 0, "the number of quote characters must be even");
    std::vector<std::string> tokens;
    auto add = [&](std::string_view part) {
        std::string token = trimTokens ? Engine::Trim(part) : std::string(part);
        if (!token.empty() || !ignoreEmptyTokens) tokens.push_back(std::move(token));
    };

    int depth = 0;
    char opening = 0, closing = 0;
    size_t start = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (depth > 0) {
            // Closing is tested before opening because the two may be the same character. With the
            // order turned round, a second double quote would raise the depth instead of ending
            // the quote.
            if (c == closing)
                --depth;
            else if (c == opening)
                ++depth;
        } else if (delimiters.find(c) != text.npos) {
            add(text.substr(start, i - start));
            start = i + 1;
        } else {
            for (size_t pair = 0; pair < quoteCharacters.size() && depth == 0; pair += 2)
                if (c == quoteCharacters[pair]) {
                    opening = c;
                    closing = quoteCharacters[pair + 1];
                    depth = 1;
                }
        }
    }
    // The rest after the last delimiter is a token too: "a," gives "a" and an empty one, unless
    // empty tokens are ignored.
    add(text.substr(start));
    return tokens;
}

std::vector<std::string> StringUtils::CommaDelimitedListToStringList(std::string_view text) {
    return Split(text, ",", false, false, "\"\"");
}

}
