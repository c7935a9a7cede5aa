#pragma once

#include "engine/drawing/DrawList.h"

namespace Engine {

/// Step 8 of the frame: all cameras in their order, then what lies on the screen itself.
class Drawing {
public:
    static void DrawFrame();
    static inline bool enabled = true; // off: frames run without pictures
    /// One camera, now, into its target.
    static void Render(Camera& camera, const Shader* instead = nullptr);
    /// What the camera sees now, in the size of its target or the screen. `picture` is made anew if it has another
    /// size. Not while a frame is being drawn.
    static void TakePicture(Camera& camera, std::unique_ptr<Texture>& picture);
    /// A copy of `Window::LastPicture`. None if there is none.
    static std::unique_ptr<Texture> TakeLastPicture();
};

/// Registers the classes of this folder and puts drawing into the frame.
void RegisterDrawing();

}
