/*
 * Turns the builder's saved progress into JSON and back, in two forms: text with full key names,
 * and a node with short keys. Both readers fill a separate object and assign it over this one in
 * their last statement, so a throw on the way leaves the state as it was. They differ in what a
 * missing key means: the text reader keeps the present value, while the short form is read onto a
 * fresh object.
 */
#include "hub/builder/BuilderStateModel.h"

#include "core/logging/KvLog.h"
#include "core/util/SimpleJsonUtils.h"

namespace Brenvik::Velmora::Model {

using namespace Engine;
using SimpleJsonUtils::StrictBool;
using SimpleJsonUtils::StrictInt;

namespace {

Json WriteLevels(const std::vector<int>& levels) {
    Json list = Json::Array();
    for (int level : levels) list.Add(level);
    return list;
}

// The order is kept, so position i of the list is position i of the vector. An empty list is valid
// and gives no levels; a document that holds something else than a list here throws.
std::vector<int> ReadLevels(const Json& list) {
    if (!list.IsArray()) throw FormatError("The builder's levels are not a list");
    std::vector<int> levels;
    for (const Json& level : list.Items()) levels.push_back(StrictInt(level));
    return levels;
}

// Only 0 is read as Locked. Every other number, such as 1 or 7, comes back as Unlocked.
BuilderState::WorldState ReadWorldState(const Json& node) {
    return StrictInt(node) == 0 ? BuilderState::WorldState::Locked : BuilderState::WorldState::Unlocked;
}

}

std::string BuilderState::ToJson() const {
    return Json::Object({{"CurrentWorldIndex", currentWorldIndex},
                         {"SelectedWorldIndex", selectedWorldIndex},
                         {"CurrentWorldState", static_cast<int>(currentWorldState)},
                         {"IsBossIntroduced", isBossIntroduced},
                         {"IsBossDefeated", isBossDefeated},
                         {"CurrentAttractionLevels", WriteLevels(currentAttractionLevels)}})
        .ToText();
}

void BuilderState::FromJson(std::string_view text) {
    if (text.empty()) {
        KvLog::ErrorT("BuilderState", "FromJson should not be called with empty argument");
        return;
    }
    const Json json = Json::Parse(text);
    if (!json.IsObject()) throw FormatError("The builder's state is not an object");
    // Starts from a copy of the present state, so a document with only "IsBossDefeated" changes
    // that one field.
    BuilderState read = *this;
    if (json.Has("CurrentAttractionLevels")) read.currentAttractionLevels = ReadLevels(json["CurrentAttractionLevels"]);
    if (json.Has("CurrentWorldIndex")) read.currentWorldIndex = json["CurrentWorldIndex"].AsInt();
    if (json.Has("SelectedWorldIndex")) read.selectedWorldIndex = json["SelectedWorldIndex"].AsInt();
    if (json.Has("CurrentWorldState")) read.currentWorldState = ReadWorldState(json["CurrentWorldState"]);
    if (json.Has("IsBossIntroduced")) read.isBossIntroduced = json["IsBossIntroduced"].AsBool();
    if (json.Has("IsBossDefeated")) read.isBossDefeated = json["IsBossDefeated"].AsBool();
    *this = std::move(read);
}

Json BuilderState::ToBEJson() const {
    return Json::Object({{"cWI", currentWorldIndex},
                         {"sWI", selectedWorldIndex},
                         {"cWS", static_cast<int>(currentWorldState)},
                         {"bI", isBossIntroduced},
                         {"bD", isBossDefeated},
                         {"cALs", WriteLevels(currentAttractionLevels)}});
}

void BuilderState::FromBEJson(const Json& node) {
    BuilderState read;
    read.currentAttractionLevels = ReadLevels(node["cALs"]);
    read.currentWorldIndex = StrictInt(node["cWI"]);
    // Without "sWI" the selected world is the current one: "cWI" 3 alone gives 3 for both. The
    // current index must therefore be read first.
    read.selectedWorldIndex = node.Has("sWI") ? StrictInt(node["sWI"]) : read.currentWorldIndex;
    read.currentWorldState = ReadWorldState(node["cWS"]);
    read.isBossIntroduced = StrictBool(node["bI"]);
    read.isBossDefeated = StrictBool(node["bD"]);
    *this = std::move(read);
}

}
