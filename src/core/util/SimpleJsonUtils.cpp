/*
 * Converts between JSON nodes and plain C++ values.
 */
#include "core/util/SimpleJsonUtils.h"

#include "engine/base/Error.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"

namespace Brenvik {

using Engine::Json;

Json SimpleJsonUtils::EnsureJsonArray(const Json& node) {
    return !node.Exists() || node.IsArray() ? node : Json::Array({node});
}

Json SimpleJsonUtils::CreateJsonArray(const std::vector<std::string>& texts) {
    Json array = Json::Array();
    for (auto& text : texts) array.Add(text);
    return array;
}

std::optional<std::vector<std::string>> SimpleJsonUtils::CreateList(const Json& node) {
    // The braces make an empty optional, not an empty list; an array without items gives an empty
    // list instead.
    if (!node.Exists() || node.IsNull()) return {};
    std::vector<std::string> texts;
    for (auto& item : node.Items()) texts.push_back(item.AsText());
    return texts;
}

int SimpleJsonUtils::StrictInt(const Json& node) {
    if (!node.Exists() || node.IsNull()) return 0;
    // Going through the text lets a quoted "12" count like a bare 12.
    const std::optional<int> number = Engine::ParseInt(node.AsText());
    if (!number) throw Engine::FormatError("A whole number was expected");
    return *number;
}

bool SimpleJsonUtils::StrictBool(const Json& node) {
    // What doesn't read as true has to be missing, null or spelled false. A text such as "maybe"
    // throws, so it can't pass for false.
    if (node.AsBool()) return true;
    if (!node.Exists() || node.IsNull() || Engine::SameLetters(node.AsText(), "false")) return false;
    throw Engine::FormatError("True or false was expected");
}

}
