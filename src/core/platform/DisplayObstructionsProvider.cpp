#include "core/platform/DisplayObstructionsProvider.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/base/Log.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"

namespace Brenvik {

namespace {

ScreenOrientation ParseOrientation(const Engine::Json& document) {
    constexpr std::pair<std::string_view, ScreenOrientation> known[] = {
        {"portrait", ScreenOrientation::Portrait},
        {"portraitUpsideDown", ScreenOrientation::PortraitUpsideDown},
        {"landscapeLeft", ScreenOrientation::LandscapeLeft},
        {"landscapeRight", ScreenOrientation::LandscapeRight},
    };
    std::string name = document["orientation"].AsText();
    for (auto& [text, orientation] : known)
        if (name == text) return orientation;
    throw Engine::ArgumentOutOfRangeError("Unknown orientation from JSON " + document.ToText());
}

}

const DisplayObstructionsInfo& DisplayObstructionsProvider::Info() {
    if (!currentInfo) {
        currentInfo.emplace(); // the game starts whatever the phone says
        Engine::Guarded("reading the display's obstructions", [&] { currentInfo = ParseInfo(LoadInfo()); });
    }
    return *currentInfo;
}

std::string DisplayObstructionsProvider::LoadInfo() {
    return AndroidPluginManager::Instance().ActivityCall<std::string>("getDisplayObstructionsInfo");
}

DisplayObstructionsInfo DisplayObstructionsProvider::ParseInfo(const std::string& json) {
    DisplayObstructionsInfo info;
    if (Engine::IsBlank(json)) return info;

    auto document = Engine::Json::Parse(json);
    info.orientation = ParseOrientation(document);
    if (auto obstructions = document["obstructions"]; obstructions.IsArray()) {
        for (auto& item : obstructions.Items()) {
            const Engine::Rect rect{item["x"].AsFloat(), item["y"].AsFloat(), item["width"].AsFloat(),
                                    item["height"].AsFloat()};
            // Screens that gave way to such a thing would have their buttons out of reach.
            if (rect.width < 0 || rect.height < 0)
                Engine::Log::Warning("An obstruction of the display has a size below 0: " + item.ToText());
            else
                info.obstructions.push_back({rect, item["transparent"].AsBool()});
        }
    }
    auto area = document["safeArea"];
    info.safeArea = {area["top"].AsInt(), area["bottom"].AsInt(), area["left"].AsInt(), area["right"].AsInt()};
    return info;
}

void DisplayObstructionsProvider::OnDisplayObstructionsInfoChange(const std::string& json) {
    currentInfo = ParseInfo(json);
    onInfoChange(*currentInfo);
}

void DisplayObstructionsProvider::Register() {
    Engine::Class<DisplayObstructionsProvider, Engine::Component>("DisplayObstructionsProvider")
        .Call("_OnDisplayObstructionsInfoChange", &DisplayObstructionsProvider::OnDisplayObstructionsInfoChange);
}

}
