#pragma once

#include "effects/scenery/WorldLook.h"
#include "engine/drawing/Painter.h"

namespace Brenvik::Velmora {

/// Paints what lies far away: it hardly changes, so it is painted once. Places are those of a picture 540 wide; above 0
/// lies what taller screens show. `horizon` is a height in it.
class LandscapePainter : public Engine::Painter {
public:
    LandscapePainter(const WorldLook& look, float horizon, Engine::Vector2 pixels);

    void PaintSky();
    void PaintSun(Engine::Vector2 centre, float radius);

    /// A mountain in the world's own shape, with its right side in shade. Its foot fades into the haze.
    struct Peak {
        float x, foot; // foot: below the horizon
        float width, height;
        float lean; // to the right with the usual wind
        int shape;  // each number gives another edge
    };
    void PaintFarPeak(const Peak& peak) { PaintPeak(peak, look.farPeak, look.farPeakShade, 1); }
    void PaintNearPeak(const Peak& peak) { PaintPeak(peak, look.nearPeak, look.nearPeakShade, 0.95f); }
    /// A bar of mist by its middle; y below the horizon.
    void PaintMist(Engine::Vector2 centre, float length, float thickness, float strength);

    const WorldLook& look;
    const float horizon, top; // top: the upper edge of the screen, 0 or less
    const float left;         // its left edge, 0 or less
    const float paperRise;    // how much higher than usual a screen's paper begins

private:
    void PaintPeak(const Peak& peak, Engine::Colour lit, Engine::Colour shaded, float fade);
    void PaintSail(const Peak& peak, Engine::Colour lit, Engine::Colour shaded, float fade);
    void PaintGlitter();
};

}
