#include "engine/values/Format.h"

#include "engine/base/Error.h"

namespace Engine {

std::string FormatArgument::ToText(std::string_view pattern) const {
    switch (kind) {
    case Kind::None:
        return {};
    case Kind::Bool:
        return integer ? "True" : "False";
    case Kind::Int:
        return Engine::ToText(integer, pattern);
    case Kind::UInt:
        return Engine::ToText(static_cast<uint64_t>(integer), pattern);
    case Kind::Float:
        return Engine::ToText(static_cast<float>(number), pattern);
    case Kind::Double:
        return Engine::ToText(number, pattern);
    case Kind::Text:
        return std::string(text);
    case Kind::Date:
        return date.ToText(pattern);
    case Kind::Span:
        return TimeSpan{integer}.ToText();
    }
    return {};
}

std::string Format(std::string_view text, std::span<const FormatArgument> arguments) {
    if (arguments.empty()) return std::string(text);
    auto fail = [&](const char* what) { throw FormatError(what + (" in the text '" + std::string(text) + "'")); };
    std::string result;
    for (size_t at = 0; at < text.size(); ++at) {
        char c = text[at];
        if (c != '{' && c != '}') {
            result += c;
            continue;
        }
        if (at + 1 < text.size() && text[at + 1] == c) {
            result += c;
            ++at;
            continue;
        }
        size_t end = text.find('}', at);
        if (c == '}' || end == std::string_view::npos) fail("a lone brace");

        std::string_view place = text.substr(at + 1, end - at - 1);
        size_t colon = std::min(place.find(':'), place.size()), comma = std::min(place.find(','), colon);
        std::optional<int> index = ParseInt(place.substr(0, comma));
        std::optional<int> width = comma < colon ? ParseInt(place.substr(comma + 1, colon - comma - 1)) : 0;
        if (!index || !width || std::abs(*width) > 1000) fail("a broken placeholder");
        if (*index < 0 || static_cast<size_t>(*index) >= arguments.size()) fail("a placeholder without an argument");

        std::string value =
            arguments[static_cast<size_t>(*index)].ToText(place.substr(std::min(colon + 1, place.size())));
        size_t letters = ToCodePoints(value).size(), wanted = static_cast<size_t>(std::abs(*width));
        std::string blanks(wanted > letters ? wanted - letters : 0, ' ');
        result += *width < 0 ? value + blanks : blanks + value;
        at = end;
    }
    return result;
}

}
