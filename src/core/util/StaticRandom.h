#pragma once

#include <limits>

#include "engine/maths/Random.h"

/// Draws from the game's one shared generator. Safe from any thread.
namespace Brenvik::StaticRandom {

inline int Next(int minValue, int maxValue) {
    return Engine::Random::Range(minValue, maxValue);
} // [minValue, maxValue)
inline int Next(int maxValue) { return Next(0, maxValue); }
inline int Next() { return Next(std::numeric_limits<int>::max()); }
inline bool NextBool() { return Next(2) == 0; }

inline double NextDouble() { return Engine::Random::NextDouble(); }   // [0, 1)
inline float NextFloat() { return static_cast<float>(NextDouble()); } // rounding can make it 1
inline float NextFloat(float minValue, float maxValue) { return minValue + (maxValue - minValue) * NextFloat(); }

/// An empty list throws.
template <class C> decltype(auto) NextElement(C&& list) {
    return list.at(static_cast<size_t>(Next(static_cast<int>(list.size()))));
}

}
