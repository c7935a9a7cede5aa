#pragma once

namespace Engine {

/// Where texts stand in their rectangle, and groups of elements in theirs.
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
