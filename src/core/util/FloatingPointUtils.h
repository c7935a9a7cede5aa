/*
 * Compares two floats by their absolute distance.
 */
#pragma once

#include <cmath>

namespace Brenvik::FloatingPointUtils {

/* The bound is excluded, so an epsilon of 0 fails even for equal values, and NaN matches nothing. */
inline bool AreAlmostEqual(float a, float b, float epsilon) { return std::abs(a - b) < epsilon; }

}
