/*
 * Tests and changes flags in integers, by mask or by position.
 */
#pragma once

#include <cstdint>

/// Flags in whole numbers. Positions go from 0 to 63.
namespace Brenvik::BitUtils {

// One shared bit is enough: 6 and 3 match through bit 1.
constexpr bool ContainsBit(int32_t value, int32_t mask) { return (value & mask) != 0; }

// The shift is unsigned so that position 63 reaches the sign bit; the mask wraps 64 to 0.
constexpr int64_t BitAt(int position) { return static_cast<int64_t>(uint64_t{1} << (position & 63)); }
constexpr bool IsBitSet(int64_t value, int position) { return (value & BitAt(position)) != 0; }
constexpr int64_t SetBit(int64_t value, int position) { return value | BitAt(position); }
constexpr int64_t UnsetBit(int64_t value, int position) { return value & ~BitAt(position); }

}
