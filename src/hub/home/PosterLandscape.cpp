/*
 * Paints the home poster's backdrop from back to front: sky, name and sun, then mist and peaks by
 * turns, so that each layer covers what was painted before it.
 */
#include "hub/home/PosterLandscape.h"

#include "effects/scenery/GameName.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PosterLandscape::Paint(LandscapePainter& painter) const {
    painter.PaintSky();

    const Vector2 at(49, 84 + painter.top * 0.6f);
    auto paintName = [&](Colour colour) {
        GameName::Paint(painter, "VEL", at, 1, colour);
        return GameName::Paint(painter, "MORA", at + Vector2(0, GameName::LineHeight), 1, colour);
    };
    // This pass is run for its result, the middle of the O. The glow needs that point, yet has to
    // lie under the letters, which are painted again afterwards.
    const Vector2 sun = paintName({});
    const Colour glow{painter.look.sun.r, painter.look.sun.g, painter.look.sun.b, 0.16f};
    // The discs overlap, so the glow is stronger within 104 than out to 150.
    for (float radius : {150.0f, 104.0f}) painter.Fill(FlatShape::Disc(sun, radius), glow);
    paintName(painter.look.sun);
    painter.Fill(FlatShape::Disc(sun, GameName::SunRadius), painter.look.sun);

    painter.PaintMist({140, -20}, 330, 14, 0.6f);
    painter.PaintMist({450, 4}, 260, 16, 0.6f);
    painter.PaintFarPeak({.x = 392, .foot = 60, .width = 330, .height = 232, .lean = 0.3f, .shape = 5});
    painter.PaintMist({180, -10}, 330, 14, 0.6f);
    painter.PaintNearPeak({.x = 60, .foot = 100, .width = 300, .height = 150, .lean = 0.4f, .shape = 7});
    painter.PaintMist({90, 40}, 380, 22, 0.85f);
    painter.PaintMist({470, 46}, 300, 24, 0.85f);
}

void PosterLandscape::Register() { Class<PosterLandscape, Landscape>("PosterLandscape"); }

}
