#pragma once

#include <array>
#include <bit>
#include <cstdint>

namespace Brenvik::Velmora {

/// The parts in which a skin is collected. A value may be a mask of several; `COUNT` is no part.
enum class SkinPartType : int {
    FaceAddon = 1,
    UpperBody = 2,
    LowerBody = 4,
    HeadAddon = 8,
    BackAddon = 16,
    HandsAddon = 32,
    FeetAddon = 64,
    SpecialItem = 128,
    COUNT = 256
};

inline constexpr SkinPartType NoSkinParts{};

constexpr SkinPartType operator|(SkinPartType a, SkinPartType b) {
    return static_cast<SkinPartType>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr SkinPartType operator&(SkinPartType a, SkinPartType b) {
    return static_cast<SkinPartType>(static_cast<int>(a) & static_cast<int>(b));
}

/// Whether `mask` holds every one of `parts`.
constexpr bool HasParts(SkinPartType mask, SkinPartType parts) { return (mask & parts) == parts; }

namespace EnumMaskExtended {
constexpr int GetSetBitCount(int64_t value) { return std::popcount(static_cast<uint64_t>(value)); }
}

}
