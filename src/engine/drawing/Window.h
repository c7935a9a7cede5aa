#pragma once

#include <string>

#include "engine/drawing/Picture.h"
#include "engine/maths/Vectors.h"

namespace Engine {

class Texture;

/// The one window and its drawing context; without a window everything is drawn off screen, the same way.
namespace Window {

struct Settings {
    std::string title = "";
    int width = 540, height = 960;
    bool headless = false;
    int samples = 4;  // a pixel
    float widest = 0; // width over height of the picture, which stands in the middle of a wider window; 0: any
};
/// Throws when there is no display; the text says which option plays without one. If it is open, only its size changes.
void Open(const Settings& settings);
void Close();
bool IsOpen();
bool IsHeadless();

int Width(); // of the picture, in pixels; the size that was asked for while nothing is open
int Height();
void Resize(int width, int height);
void Minimise();
bool HasKeys();                // otherwise they go to another window, while this one may stay in sight and goes on
void SetIcon(Picture picture); // beside its title and on the taskbar

/// Writes what the last frame showed. A failure is a line in the log.
bool SaveScreenshot(const std::string& file);

/// What the last frame has cost.
struct Figures {
    int drawCalls = 0, triangles = 0;
    double waited = 0; // milliseconds, for the display
};
Figures LastFrame();

/// What the last frame has shown, to draw with in this one. None if it showed nothing, or in another size.
Texture* LastPicture();

/// Hands what happened to the window, and touches, mouse and keys, to those concerned: step 1 of the frame.
void CollectEvents();

// For drawing only.
Texture& Screen();
void BeginPicture();
void CountFigures(int drawCalls, int triangles);
void ShowPicture();

}

}
