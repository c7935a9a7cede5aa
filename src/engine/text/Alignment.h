#pragma once

namespace Engine {

/// Of texts in their rectangle, and of groups of elements.
enum class Alignment : int {
    UpperLeft,
    UpperCentre,
    UpperRight,
    MiddleLeft,
    MiddleCentre,
    MiddleRight,
    LowerLeft,
    LowerCentre,
    LowerRight
};

/// How much of the free room lies to the left, and above: 0, a half or 1.
inline float PartAcross(Alignment alignment) { return static_cast<float>(static_cast<int>(alignment) % 3) / 2; }
inline float PartDown(Alignment alignment) { return static_cast<float>(static_cast<int>(alignment) / 3) / 2; }

}
