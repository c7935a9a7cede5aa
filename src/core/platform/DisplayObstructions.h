#pragma once

#include <array>

#include "engine/device/Device.h"
#include "engine/maths/Vectors.h"
#include "engine/objects/List.h"

namespace Brenvik {

enum class ScreenOrientation : int { Portrait = 1, PortraitUpsideDown, LandscapeLeft, LandscapeRight };

/// A cut-out of the display, in screen pixels.
struct DisplayObstruction {
    Engine::Rect rect;
    bool isTransparent = false; // content may show through
};

/// How far content keeps from the screen's edges, in pixels.
struct DisplaySafeArea {
    int top = 0, bottom = 0, left = 0, right = 0;

    std::array<int, 4> All() const { return {top, bottom, left, right}; }
};

struct DisplayObstructionsInfo {
    ScreenOrientation orientation = static_cast<ScreenOrientation>(Engine::DeviceFacts::Get().orientation);
    Engine::List<DisplayObstruction> obstructions;
    DisplaySafeArea safeArea;
};

}
