/*
 * Converts the builder's progress to and from two JSON forms. The form for the preferences is read
 * leniently: missing or unreadable numbers fall back, and the result tells whether a number was
 * lost. The backend's form has short keys and is read strictly into a separate object, which
 * replaces this one only at the end. Neither reader checks the indices against the worlds that
 * exist; that is left to BuilderStateLogic.
 */
#include "user/progress/BuilderStateModel.h"

#include "core/logging/KvLog.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/values/Numbers.h"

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

std::vector<int> ReadLevels(const Json& list) {
    if (!list.IsArray()) throw FormatError("The builder's levels are not a list");
    std::vector<int> levels;
    for (const Json& level : list.Items()) levels.push_back(StrictInt(level));
    return levels;
}

// Only 0 means locked; other numbers count as unlocked.
BuilderState::WorldState ReadWorldState(const Json& node) {
    return StrictInt(node) == 0 ? BuilderState::WorldState::Locked : BuilderState::WorldState::Unlocked;
}

}

// The world state is written as its number, so the order of the WorldState values is part of the
// saved format. The keys must match those in FromJson.
std::string BuilderState::ToJson() const {
    return Json::Object({{"CurrentWorldIndex", currentWorldIndex},
                         {"SelectedWorldIndex", selectedWorldIndex},
                         {"CurrentWorldState", static_cast<int>(currentWorldState)},
                         {"IsBossIntroduced", isBossIntroduced},
                         {"IsBossDefeated", isBossDefeated},
                         {"CurrentAttractionLevels", WriteLevels(currentAttractionLevels)}})
        .ToText();
}

bool BuilderState::FromJson(std::string_view text) {
    if (text.empty()) {
        KvLog::ErrorT("BuilderState", "FromJson should not be called with empty argument");
        return false;
    }
    const Json json = Json::Parse(text);
    // Parsing and this check come before the first assignment, so a text of the wrong kind leaves
    // the members as they were.
    if (!json.IsObject()) throw FormatError("The builder's state is not an object");
    bool isWhole = true;
    // A missing node gives the fallback and counts as fine. One that is there but is no int also
    // gives the fallback, yet makes the whole result false.
    const auto number = [&isWhole](const Json& node, int otherwise) {
        const std::optional<int> read = node.Exists() ? ParseInt(node.AsText()) : otherwise;
        isWhole &= read.has_value();
        return read.value_or(otherwise);
    };
    // Read before the current world, whose fallback depends on it. If only SelectedWorldIndex is
    // saved, with 3, both become 3.
    selectedWorldIndex = number(json["SelectedWorldIndex"], selectedWorldIndex);
    // The player has come at least as far as the world that is shown.
    currentWorldIndex = number(json["CurrentWorldIndex"], std::max(currentWorldIndex, selectedWorldIndex));
    currentWorldState = number(json["CurrentWorldState"], static_cast<int>(currentWorldState)) == 0
                            ? WorldState::Locked
                            : WorldState::Unlocked;
    isBossIntroduced = json["IsBossIntroduced"].AsBool(isBossIntroduced);
    isBossDefeated = json["IsBossDefeated"].AsBool(isBossDefeated);
    // Without the key the levels stay as they are, whereas an empty list clears them.
    if (!json.Has("CurrentAttractionLevels")) return isWhole;
    currentAttractionLevels.clear();
    // An unreadable level becomes 0 instead of being skipped, since the position tells which
    // attraction it belongs to: 2, x, 1 is read as 2, 0, 1 and the method returns false.
    for (const Json& level : json["CurrentAttractionLevels"].Items())
        currentAttractionLevels.push_back(number(level, 0));
    return isWhole;
}

// These keys are the ones FromBEJson reads, so the two must change together.
Json BuilderState::ToBEJson() const {
    return Json::Object({{"cWI", currentWorldIndex},
                         {"sWI", selectedWorldIndex},
                         {"cWS", static_cast<int>(currentWorldState)},
                         {"bI", isBossIntroduced},
                         {"bD", isBossDefeated},
                         {"cALs", WriteLevels(currentAttractionLevels)}});
}

void BuilderState::FromBEJson(const Json& node) {
    // Everything is read into a local object first, so an exception on the way leaves the present
    // progress whole.
    BuilderState read;
    read.currentAttractionLevels = ReadLevels(node["cALs"]);
    read.currentWorldIndex = StrictInt(node["cWI"]);
    // The selected world may be absent, and then the current one is shown.
    read.selectedWorldIndex = node.Has("sWI") ? StrictInt(node["sWI"]) : read.currentWorldIndex;
    read.currentWorldState = ReadWorldState(node["cWS"]);
    read.isBossIntroduced = StrictBool(node["bI"]);
    read.isBossDefeated = StrictBool(node["bD"]);
    *this = std::move(read);
}

}
