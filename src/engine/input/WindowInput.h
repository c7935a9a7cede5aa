#pragma once

#include "engine/maths/Vectors.h"

union SDL_Event;

namespace Engine::WindowInput {

/// Touches, mouse, keys and typed text of the window, sent on to Input. `scale` is pixels for each unit of the mouse.
void Take(const SDL_Event& event, Vector2 size, float scale);

}
