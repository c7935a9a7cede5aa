#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

/// A finger that goes on tapping at one place, as it did on the last screen. It doesn't mean what has come under it, so
/// it neither pays there, nor starts a video, nor ends a run, nor answers for the player's data.
namespace HastyTaps {

inline constexpr float SecondsToRest = 0.4f;

/// Once a frame, after the buttons have got their taps.
void OnUpdate();
/// Whether a tap that begins there now is one of them.
bool Include(Engine::Vector2 pixel);

}

}
