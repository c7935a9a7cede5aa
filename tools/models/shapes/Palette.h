/*
 * Turns 0xRRGGBB numbers into engine colours and gathers them into constant sets. A few colours
 * hold everywhere; the rest sit in one struct with five constant instances, so code that takes a
 * WorldPalette changes its whole look by being handed another instance. Alpha tells how a colour
 * takes light: Hex sets it to 255, and Unlit sets it to 0 while keeping the other channels. As
 * inline constexpr values, the constants can be included from many source files without clashing
 * definitions.
 */
#pragma once

#include "engine/maths/Maths.h"

/// The look's colours, as docs/look.md lists them.
namespace Models {

using Engine::Colour32;

// Each cast keeps the low eight bits of the shifted number, so no mask is needed: 0x26234F gives
// 0x26, 0x23 and 0x4F, that is 38, 35 and 79. Bits above the lowest 24 are lost, so an alpha can't
// be passed in here.
constexpr Colour32 Hex(uint32_t rgb) {
    return {static_cast<uint8_t>(rgb >> 16), static_cast<uint8_t>(rgb >> 8), static_cast<uint8_t>(rgb), 255};
}
/// The same colour, the same in light and shade.
constexpr Colour32 Unlit(Colour32 colour) { return {colour.r, colour.g, colour.b, 0}; }

// The same in every world.
inline constexpr Colour32 Ink = Hex(0x26234F), Lining = Hex(0x1B193C), Paper = Hex(0xFFF6E4), Danger = Hex(0xF5384E);
inline constexpr Colour32 Gold = Hex(0xFFC32B), GoldCentre = Hex(0xFFE58A), GoldRim = Hex(0xF28A1E);
inline constexpr Colour32 Fur = Hex(0x8C86B8), Cream = Hex(0xFFF0DC), RaccoonEye = Hex(0xFFE9A8);
inline constexpr Colour32 Mouth = Hex(0x7A1F3E);

/// What a world colours anew.
struct WorldPalette {
    const char* name;
    Colour32 skyTop, skyHorizon, mist, sun;
    Colour32 rock, rockTop, leaf, stem;
    Colour32 road, roadOther, laneDash, kerb, roadWall;
    Colour32 upperRoad; // of the rooftops, which one picture shall tell from the street
    Colour32 building, roof, accent;
    Colour32 box, boxTrim;
};

// Designated initialisers must follow the order in which the struct declares its fields. A field
// left out still compiles and gets its default value, so a new field needs an entry in all five
// palettes. roadOther is just a little lighter than road: from 0x25707E to 0x297786 is 4, 7 and 8
// steps.
inline constexpr WorldPalette SaffronBay{
    .name = "saffron",
    .skyTop = Hex(0xFB8A4B),
    .skyHorizon = Hex(0xFFE9C2),
    .mist = Hex(0xF9A98A),
    .sun = Hex(0xFFFBEA),
    .rock = Hex(0x3C8F95),
    .rockTop = Hex(0x8FCB9B),
    .leaf = Hex(0x1F6F78),
    .stem = Hex(0x5B3B5E),
    .road = Hex(0x25707E),
    .roadOther = Hex(0x297786),
    .laneDash = Hex(0x74C2B8),
    .kerb = Hex(0xF7D9AE),
    .roadWall = Hex(0x2C6F80),
    .upperRoad = Hex(0x6E4666),
    .building = Hex(0x2F8791),
    .roof = Hex(0x1D5E70),
    .accent = Hex(0xFF9A52),
    .box = Hex(0xE9A766),
    .boxTrim = Hex(0xFFD9A0),
};

// kerb and boxTrim have the same value here and in the three palettes below, but as separate
// literals, so a change to one doesn't reach the other.
inline constexpr WorldPalette Frost{
    .name = "frost",
    .skyTop = Hex(0x23206B),
    .skyHorizon = Hex(0xF3C6DE),
    .mist = Hex(0x7F8FE6),
    .sun = Hex(0xFFF8EA),
    .rock = Hex(0x6069C4),
    .rockTop = Hex(0xF4F5FF),
    .leaf = Hex(0x2F3A8C),
    .stem = Hex(0x3A2C5E),
    .road = Hex(0x45509C),
    .roadOther = Hex(0x4A56A4),
    .laneDash = Hex(0x9FB0F0),
    .kerb = Hex(0xF1F3FF),
    .roadWall = Hex(0x4A4A9A),
    .upperRoad = Hex(0x27648A),
    .building = Hex(0x5A4FB0),
    .roof = Hex(0x332B78),
    .accent = Hex(0xFFB877),
    .box = Hex(0x8E78CF),
    .boxTrim = Hex(0xF1F3FF),
};

inline constexpr WorldPalette Heather{
    .name = "heather",
    .skyTop = Hex(0x1A9FC2),
    .skyHorizon = Hex(0xE8FBEF),
    .mist = Hex(0x97D9E0),
    .sun = Hex(0xFFFEF2),
    .rock = Hex(0x8A55A8),
    .rockTop = Hex(0xDDA0DA),
    .leaf = Hex(0xB04FA8),
    .stem = Hex(0x45285E),
    .road = Hex(0x63407F),
    .roadOther = Hex(0x684586),
    .laneDash = Hex(0xB993D6),
    .kerb = Hex(0xF8EAF4),
    .roadWall = Hex(0x5A3A78),
    .upperRoad = Hex(0x1C7284),
    .building = Hex(0x6A3C8E),
    .roof = Hex(0x45285E),
    .accent = Hex(0x17A5B8),
    .box = Hex(0xB884C8),
    .boxTrim = Hex(0xF8EAF4),
};

inline constexpr WorldPalette Kiln{
    .name = "kiln",
    .skyTop = Hex(0x2A9A70),
    .skyHorizon = Hex(0xFAF8CC),
    .mist = Hex(0xA8D894),
    .sun = Hex(0xFFFDE8),
    .rock = Hex(0xA25C42),
    .rockTop = Hex(0xEDB27E),
    .leaf = Hex(0x235C5E),
    .stem = Hex(0x3A2A3E),
    .road = Hex(0x64404A),
    .roadOther = Hex(0x6A454F),
    .laneDash = Hex(0xC4957E),
    .kerb = Hex(0xF3DFBF),
    .roadWall = Hex(0x5A3F45),
    .upperRoad = Hex(0x286466),
    .building = Hex(0x8C4A3E),
    .roof = Hex(0x4A2C40),
    .accent = Hex(0x8FF0DC),
    .box = Hex(0xC98F62),
    .boxTrim = Hex(0xF3DFBF),
};

// The sun is darker than both sky colours here, while the other four palettes have a nearly white
// one.
inline constexpr WorldPalette Willow{
    .name = "willow",
    .skyTop = Hex(0x63287E),
    .skyHorizon = Hex(0xFFDCD8),
    .mist = Hex(0xE39AC2),
    .sun = Hex(0x35205A),
    .rock = Hex(0x3F6B5A),
    .rockTop = Hex(0x9CC487),
    .leaf = Hex(0x2A5E48),
    .stem = Hex(0x3B2A4E),
    .road = Hex(0x44583F),
    .roadOther = Hex(0x495E44),
    .laneDash = Hex(0x98B585),
    .kerb = Hex(0xF8E4E0),
    .roadWall = Hex(0x3A5244),
    .upperRoad = Hex(0x4E3768),
    .building = Hex(0x3D4F62),
    .roof = Hex(0x27384A),
    .accent = Hex(0xFFE6C8),
    .box = Hex(0x86A874),
    .boxTrim = Hex(0xF8E4E0),
};

}
