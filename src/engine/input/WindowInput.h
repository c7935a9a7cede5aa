#pragma once

#include "engine/maths/Vectors.h"

union SDL_Event;

namespace Engine::WindowInput {

/// Touches, mouse, keys and typed text of the window, sent on to Input. `size` is the window's in pixels, `scale`
/// pixels for each unit of the mouse, and `left` where the picture begins.
void Take(const SDL_Event& event, Vector2 size, float scale, float left = 0);

}
