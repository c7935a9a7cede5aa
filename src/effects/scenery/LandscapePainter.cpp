#include "effects/scenery/LandscapePainter.h"

#include "effects/scenery/PictureLens.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float PictureWidth = PictureLens::Width, PictureHeight = PictureLens::Height;

/// Always the same for one number, 0 to 1.
static float Roughness(float number) {
    const float wild = std::sin(number * 127.1f + 311.7f) * 43758.547f;
    return wild - std::floor(wild);
}

static Colour MixColours(Colour a, Colour b, float t) { return a + (b - a) * Clamp01(t); }
static Colour WithAlpha(Colour colour, float alpha) { return {colour.r, colour.g, colour.b, alpha}; }

LandscapePainter::LandscapePainter(const WorldLook& look, float horizon, Vector2 pixels)
    : Painter(RoundToInt(pixels.x), RoundToInt(pixels.y), PictureLens::Scale(pixels),
              {PictureLens::Beside(pixels), PictureLens::SkyAbove(pixels)}),
      look(look), horizon(horizon), top(-PictureLens::SkyAbove(pixels)), left(-PictureLens::Beside(pixels)) {}

void LandscapePainter::PaintSky() {
    const float haze = horizon + 60;
    Fill(FlatShape::Box({left - 1, top - 1, PictureWidth - 2 * left + 2, PictureHeight - top + 2}), [&](float y) {
        if (y > haze) return MixColours(look.horizon, look.mist, (y - haze) / (PictureHeight - haze));
        const float t = (y - top) / (haze - top), soft = t * t * (3 - 2 * t);
        return MixColours(MixColours(look.skyTop, look.skyMiddle, soft), MixColours(look.skyMiddle, look.horizon, soft),
                          soft);
    });
    for (int i = 0; i < look.stars; ++i) {
        const auto star = static_cast<float>(i);
        const Vector2 place(left + Roughness(star * 1.3f) * (PictureWidth - 2 * left),
                            top + Roughness(star * 2.7f + 1) * (horizon * 0.62f - top));
        Fill(FlatShape::Disc(place, 1 + 1.4f * Roughness(star * 5.1f)), WithAlpha(look.sun, 0.75f));
    }
}

void LandscapePainter::PaintSun(Vector2 centre, float radius) {
    Fill(FlatShape::Disc(centre, radius + 34), WithAlpha(look.sun, look.stars ? 0.14f : 0.22f));
    Fill(FlatShape::Disc(centre, radius), look.sun);
}

void LandscapePainter::PaintMist(Vector2 centre, float length, float thickness, float strength) {
    Fill(FlatShape::Box({centre.x - length / 2, horizon + centre.y - thickness / 2, length, thickness}, thickness),
         WithAlpha(look.horizon, strength));
}

void LandscapePainter::PaintPeak(const Peak& peak, Colour lit, Colour shaded, float fade) {
    const float x = look.windFromRight ? PictureWidth - peak.x : peak.x,
                lean = look.windFromRight ? -peak.lean : peak.lean;
    const float foot = horizon + peak.foot, width = peak.width, height = peak.height;
    const Vector2 tip(x + lean * width / 2, foot - height);
    const auto seed = static_cast<float>(peak.shape);

    std::vector<Vector2> outline;
    constexpr int Steps = 9;
    for (int i = 0; i <= Steps; ++i) { // the flank, from the foot up
        const float t = static_cast<float>(i) / Steps, u = 1 - t;
        Vector2 at = Vector2(x - width, foot) * u * u +
                     Vector2(x - width * 0.12f, foot - height * 0.16f) * 2.0f * t * u + tip * t * t;
        if (i > 0 && i < Steps) at.y += (Roughness(seed + static_cast<float>(i) * 3.1f) - 0.5f) * height * 0.035f;
        outline.push_back(at);
    }
    std::vector<Vector2> lee{tip};
    const Vector2 leeFoot(x + width * 0.78f, foot);
    for (int i = 1; i <= 5; ++i) {
        const float t = static_cast<float>(i) / 5;
        Vector2 at = LerpUnclamped(tip, leeFoot, t);
        at.x -= width * 0.1f * std::sin(t * Pi) * (lean > 0 ? 1 : -0.2f);
        lee.push_back(at);
    }
    outline.insert(outline.end(), lee.begin() + 1, lee.end());

    // Light and shade meet in a broken line below the tip.
    const Vector2 edgeFoot(x + width * 0.02f, foot);
    constexpr float Breaks[]{0, 0.11f, -0.03f, 0.1f, -0.05f, 0.07f, 0};
    for (int i = 6; i >= 1; --i) {
        const float t = static_cast<float>(i) / 7;
        Vector2 at = LerpUnclamped(tip, edgeFoot, t);
        at.x += Breaks[i] * width * 0.62f * std::min(t * 5, 1.0f);
        lee.push_back(at);
    }
    auto towardsHaze = [&](Colour colour) {
        return [=, this](float y) {
            return MixColours(colour, MixColours(colour, look.horizon, fade), (y - tip.y) / height);
        };
    };
    Fill(FlatShape::Polygon(outline), towardsHaze(lit));
    Fill(FlatShape::Polygon(lee), towardsHaze(shaded));
}

}
