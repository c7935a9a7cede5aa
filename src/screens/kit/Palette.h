/*
 * Holds the colours as compile-time constants, written in hex and split into channels from 0 to 1
 * by `FromHex`. `Piece` takes the colours of its tones from here. `RegisterKit` gives them their
 * names for content, so a colour added here has no name until it is added there too.
 */
#pragma once

#include <cstdint>

#include "engine/maths/Vectors.h"

/// The colours of screens; docs/kit.md tells what each means. Content writes them by name: "ink", "paper 80".
namespace Brenvik::Velmora::Palette {

constexpr Engine::Colour FromHex(uint32_t rgb, float alpha = 1) {
    // 0xFFC32B splits into 255, 195 and 43, so about 1, 0.76 and 0.17. Red isn't masked: a value
    // above 0xFFFFFF would push it past 1.
    return {static_cast<float>(rgb >> 16) / 255, static_cast<float>(rgb >> 8 & 0xFF) / 255,
            static_cast<float>(rgb & 0xFF) / 255, alpha};
}

inline constexpr Engine::Colour Ink = FromHex(0x26234F);
inline constexpr Engine::Colour LightInk = FromHex(0x45407A);
inline constexpr Engine::Colour Muted = FromHex(0x655F85);
inline constexpr Engine::Colour Paper = FromHex(0xFFF6E4);
inline constexpr Engine::Colour Sand = FromHex(0xF7E7CA);
inline constexpr Engine::Colour Track = FromHex(0xE6CFAE);
inline constexpr Engine::Colour Gold = FromHex(0xFFC32B);
inline constexpr Engine::Colour Amber = FromHex(0xF28A1E);
inline constexpr Engine::Colour Teal = FromHex(0x25707E);
inline constexpr Engine::Colour Violet = FromHex(0x5E4FC0);
inline constexpr Engine::Colour Pale = FromHex(0xE4DCF7);
inline constexpr Engine::Colour Sun = FromHex(0xFFFBEA);
inline constexpr Engine::Colour OnSun = FromHex(0xF0803C);
inline constexpr Engine::Colour Danger = FromHex(0xF5384E);

}
