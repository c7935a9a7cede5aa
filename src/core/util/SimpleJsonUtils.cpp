#include "core/util/SimpleJsonUtils.h"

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
    if (!node.Exists() || node.IsNull()) return {};
    std::vector<std::string> texts;
    for (auto& item : node.Items()) texts.push_back(item.AsText());
    return texts;
}

}
