#pragma once

#include <string>

#include "engine/maths/Vectors.h"

namespace Engine {

/// The one window and its drawing context; without a window everything is drawn off screen, the same way.
namespace Window {

struct Settings {
    std::string title = "Velmora";
    int width = 540, height = 960;
    bool headless = false;
    int samples = 4;
};
/// Throws when there is no display; the text says which option plays without one.
void Open(const Settings& settings);
void Close();
bool IsOpen();
bool IsHeadless();

int Width();  // pixels
int Height();
void Resize(int width, int height);

/// Writes what the last frame showed.
bool SaveScreenshot(const std::string& file);

/// Of the last frame.
struct Figures {
    int drawCalls = 0, triangles = 0;
};
Figures LastFrame();

}

/// Registers the classes of this folder and puts drawing into the frame.
void RegisterDrawing();

}
