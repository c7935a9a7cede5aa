#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/values/Format.h"

namespace Brenvik::StringUtils {

/// Splits at any of the delimiters, but not inside quotes. `quoteCharacters` are pairs, opening and closing; quotes
/// stay in the tokens.
std::vector<std::string> Split(std::string_view text, std::string_view delimiters, bool trimTokens = false,
                               bool ignoreEmptyTokens = false, std::string_view quoteCharacters = {});

/// Split at commas; double quotes hold a token together.
std::vector<std::string> CommaDelimitedListToStringList(std::string_view text);

/// The items' texts with the delimiter between them. Nothing is quoted.
template <class C> std::string CollectionToDelimitedString(const C& collection, std::string_view delimiter) {
    std::string text;
    bool first = true;
    for (const auto& item : collection) {
        if (!std::exchange(first, false)) text += delimiter;
        text += Engine::FormatArgument(item).ToText();
    }
    return text;
}
template <class C> std::string CollectionToCommaDelimitedString(const C& collection) {
    return CollectionToDelimitedString(collection, ",");
}

/// The same text in every country.
inline std::string ToUniString(int64_t value) { return Engine::ToText(value); }
inline std::string ToUniString(double value) { return Engine::ToText(value); }

}
