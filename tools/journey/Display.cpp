/*
 * Combines the descriptions of a device and a display, and writes the last frame with the covered
 * areas painted in. Mount works on JSON alone, while SavePicture asks the running game for the
 * banner, the status bar and the obstructions. The painting is done on pixels that were read back,
 * so the game's own screen keeps its look.
 */
#include "Display.h"

#include <filesystem>

#include "Script.h"
#include "app/Main.h"
#include "economy/ads/VqAdManager.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/Window.h"
#include "engine/storage/Files.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Journey::Display {
namespace {

using namespace Engine;

// Merges objects member by member; anything else, arrays included, is replaced whole. {"a": {"b":
// 1, "c": 2}} under {"a": {"c": 3}} keeps b at 1 and has c at 3.
Json Overlaid(const Json& below, const Json& above) {
    if (!below.IsObject() || !above.IsObject()) return above;
    Json both = below.Copy();
    for (const std::string& name : above.Names()) both.Set(name, Overlaid(below[name], above[name]));
    return both;
}

/// `area` counts from the upper left corner.
void Cover(Picture& picture, Rect area, uint8_t grey) {
    // The edges are clamped, so an area partly outside the picture stays within its pixels. Rows
    // are stored from the bottom up: at a height of 100, y 0 is row 99.
    const int left = std::max(static_cast<int>(area.x), 0);
    const int right = std::min(static_cast<int>(area.x + area.width), picture.width);
    const int bottom = std::min(static_cast<int>(area.y + area.height), picture.height);
    for (int y = std::max(static_cast<int>(area.y), 0); y < bottom; ++y)
        for (int x = left; x < right; ++x)
            std::fill_n(picture.pixels.begin() + ((picture.height - 1 - y) * picture.width + x) * 4, 3, grey);
}

}

Json Mount(const Json& device, const std::string& displayFile) {
    const auto text = Files::ReadText(std::filesystem::absolute(displayFile).string());
    if (!text) throw Failure("there is no " + displayFile);
    Json display = Json::Parse(*text);
    // Overlaid would let the display's events replace the device's, so both lists are joined
    // first, the device's in front.
    Json events = Json::Array();
    for (const Json& source : {device, display})
        for (const Json& event : source["events"].Items()) events.Add(event);
    return Overlaid(device, display.Set("events", events));
}

void SavePicture(const std::string& path) {
    Window::Screen().Resolve();
    Picture picture{Window::Width(), Window::Height(), Window::Screen().ReadPixels()};
    // Makes every pixel opaque, or the PNG could show through where the game left a lower alpha.
    for (size_t alpha = 3; alpha < picture.pixels.size(); alpha += 4) picture.pixels[alpha] = 255;

    const auto& game = Brenvik::Velmora::Main::Instance()->GetGameStateManager();
    const auto bannerHeight = static_cast<float>(game.adManager->BannerHeightInPx());
    Cover(picture, {0, game.uiManager->StatusBar(), static_cast<float>(picture.width), bannerHeight}, 140);
    for (const auto& obstruction : game.uiManager->DisplayObstructions().obstructions)
        Cover(picture, obstruction.rect, 0);
    Files::Write(path, EncodePng(picture));
}

}
