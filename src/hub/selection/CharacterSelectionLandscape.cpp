/*
 * Paints the backdrop of the hero choice from back to front: sky, sun, far peaks, mist, near peaks
 * and last the pedestal. Each call covers what was painted before it, so the order of the calls
 * decides the depth. Register makes the class known by name as a kind of Landscape.
 */
#include "hub/selection/CharacterSelectionLandscape.h"

#include "engine/registry/Class.h"
#include "screens/kit/Palette.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CharacterSelectionLandscape::Paint(LandscapePainter& painter) const {
    const WorldLook& colours = painter.look;
    const Vector2 rise(0, -painter.paperRise); // as the heroes before it
    const Vector2 sun = Vector2(270, 296) + rise;
    painter.PaintSky();
    painter.PaintSun(sun, 128);
    // Its radius is one more than the sun's 128, so that no rim of the colour below shows.
    painter.Fill(FlatShape::Disc(sun, 129), Palette::FromHex(0xFFD29B)); // warm, or white hair would vanish before it
    painter.PaintFarPeak({.x = 60, .foot = 40, .width = 170, .height = 150, .lean = 0.3f, .shape = 3});
    painter.PaintFarPeak({.x = 480, .foot = 40, .width = 190, .height = 170, .lean = 0.25f, .shape = 5});
    painter.PaintMist({110, -6}, 330, 14, 0.5f);
    painter.PaintNearPeak({.x = 130, .foot = 80, .width = 150, .height = 110, .lean = 0.4f, .shape = 7});
    painter.PaintNearPeak({.x = 540, .foot = 80, .width = 170, .height = 120, .lean = 0.4f, .shape = 8});
    painter.PaintMist({90, 42}, 380, 20, 0.7f);
    painter.PaintMist({470, 54}, 320, 22, 0.7f);

    // The pedestal reaches the lower edge, since the paper slides away from it.
    const auto fill = [&](const char* path, Colour colour) { painter.Fill(FlatShape(path).Placed(rise), colour); };
    fill("M178 526 L362 526 L458 1060 L82 1060 Z", colours.farPeakShade);
    fill("M318 526 L362 526 L458 1060 L357 1060 Z", colours.skyMiddle);
    // The ellipse is centred on y = 526, the trapezoid's upper edge, and so hides that straight
    // edge and rounds the top.
    fill("M178 526 C178 497 362 497 362 526 C362 555 178 555 178 526 Z", Palette::Paper);
    fill("M208 526 C208 509 332 509 332 526 C332 543 208 543 208 526 Z", colours.nearPeak);
}

void CharacterSelectionLandscape::Register() {
    Class<CharacterSelectionLandscape, Landscape>("CharacterSelectionLandscape");
}

}
