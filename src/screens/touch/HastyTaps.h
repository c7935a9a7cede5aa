#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// A finger that goes on tapping where it tapped on the last screen. It doesn't mean what has come under it, and would
/// buy that, start a video or give up a run. Its taps count again once it has rested, or after a second: then the
/// player has seen the new screen.
namespace HastyTaps {

/// Once a frame, after the buttons have got their taps.
void OnUpdate(const VqGameStateManager& game, float frameSeconds);
/// Whether a tap that begins there now is one of them. Closing one screen after another is meant.
bool Include(Engine::Vector2 pixel, bool closes);

}

}
