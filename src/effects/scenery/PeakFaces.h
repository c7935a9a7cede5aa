#pragma once

#include <vector>

#include "effects/scenery/WorldLook.h"

namespace Brenvik::Velmora {

/// One flat piece of a painted mountain. The middle of the mountain's foot is at 0, 0, and its summit about 1 above.
struct PeakFace {
    enum class Tone : int { Lit, Shaded, Snow, ShadedSnow } tone;
    std::vector<Engine::Vector2> outline;
};

/// The faces of a group of mountains, from back to front. `variety` picks one of two groups, and `outward` is the sign
/// of the side on which the highest stands. Sails have none: the painter bends them with the wind itself.
std::vector<PeakFace> PeakFaces(WorldLook::Peaks peaks, int variety, float outward);

}
