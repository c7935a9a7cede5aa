/*
 * Paints distant scenery as flat shapes and gradients in the colours of one WorldLook. The
 * constructor fits the picture to a size in pixels, and each later call paints over what is
 * already there. So a caller works from back to front, with the sky first, since it covers
 * everything. PaintPeak hands sails to PaintSail and takes the outlines of other mountains from
 * PeakFaces. What looks random comes from Roughness, so equal input gives an equal picture.
 */
#include "effects/scenery/LandscapePainter.h"

#include "effects/scenery/PeakFaces.h"
#include "effects/scenery/PictureLens.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float PictureWidth = PictureLens::Width, PictureHeight = PictureLens::Height;

/// Always the same for one number, 0 to 1.
static float Roughness(float number) {
    // Taking away the floor leaves a fraction from 0 up to 1, for a negative sine too.
    const float wild = std::sin(number * 127.1f + 311.7f) * 43758.547f;
    return wild - std::floor(wild);
}

static Colour MixColours(Colour a, Colour b, float t) { return a + (b - a) * Clamp01(t); }
static Colour WithAlpha(Colour colour, float alpha) { return {colour.r, colour.g, colour.b, alpha}; }

// 1080 x 2340 pixels give a scale of 2 and 210 units of extra sky, so `top` is -210 and `left` is
// 0. `look` is kept as a reference and must outlive the painter.
LandscapePainter::LandscapePainter(const WorldLook& look, float horizon, Vector2 pixels)
    : Painter(RoundToInt(pixels.x), RoundToInt(pixels.y), PictureLens::Scale(pixels),
              {PictureLens::Beside(pixels), PictureLens::SkyAbove(pixels)}),
      look(look), horizon(horizon), top(-PictureLens::SkyAbove(pixels)), left(-PictureLens::Beside(pixels)),
      paperRise(PictureLens::PaperRise(pixels)) {}

void LandscapePainter::PaintSky() {
    const float haze = horizon + 60;
    // `left` and `top` are 0 or less, so taking them away widens the box to the whole screen. One
    // more unit on each side keeps soft edges out of sight.
    Fill(FlatShape::Box({left - 1, top - 1, PictureWidth - 2 * left + 2, PictureHeight - top + 2}), [&](float y) {
        if (y > haze) return MixColours(look.horizon, look.mist, (y - haze) / (PictureHeight - haze));
        // `soft` eases in and out. Mixing twice bends the gradient through the middle colour: at
        // 0.5 it is a quarter skyTop, half skyMiddle and a quarter horizon. At 1 it is the pure
        // horizon colour, with which the part below the haze begins, so no seam shows.
        const float t = (y - top) / (haze - top), soft = t * t * (3 - 2 * t);
        return MixColours(MixColours(look.skyTop, look.skyMiddle, soft), MixColours(look.skyMiddle, look.horizon, soft),
                          soft);
    });
    for (int i = 0; i < look.stars; ++i) {
        const auto star = static_cast<float>(i);
        // Each use of Roughness has its own factor, so that place and size don't follow each
        // other. Stars end at 0.62 of the horizon's height, about 231 for a horizon of 372.
        const Vector2 place(left + Roughness(star * 1.3f) * (PictureWidth - 2 * left),
                            top + Roughness(star * 2.7f + 1) * (horizon * 0.62f - top));
        Fill(FlatShape::Disc(place, 1 + 1.4f * Roughness(star * 5.1f)), WithAlpha(look.sun, 0.75f));
    }
    if (look.lake) PaintGlitter();
}

/// Strokes of light on water, longer and farther apart as they come near.
void LandscapePainter::PaintGlitter() {
    constexpr int Strokes = 46;
    for (int i = 0; i < Strokes; ++i) {
        const float near = static_cast<float>(i) / Strokes;
        // The square packs the strokes near the horizon and spreads them below. With a horizon at
        // 372 they run from 442 to about 836.
        const float y = horizon + 70 + (PictureHeight - horizon) * 0.7f * near * near;
        // Strokes alternate between left and right. Their middles stay at least 90 from the centre
        // and none is longer than 96, so a strip below the sun stays free. Wider screens spread
        // them farther.
        const float aside = (90 + Roughness(static_cast<float>(i)) * (190 - left)) * (i % 2 ? 1.0f : -1.0f);
        const float length = 26 + 70 * near;
        const float thickness = 2 + 4 * near;
        Fill(FlatShape::Box({PictureWidth / 2 + aside - length / 2, y, length, thickness}, thickness),
             WithAlpha(i % 3 ? look.horizon : look.skyMiddle, 0.45f));
    }
}

// `centre` is a place in the picture, not relative to the horizon. The order matters: halo,
// corona, rim and disc each cover the middle of what came before.
void LandscapePainter::PaintSun(Vector2 centre, float radius) {
    const Colour halo = look.eclipse ? look.horizon : look.sun;
    Fill(FlatShape::Disc(centre, radius + 34), WithAlpha(halo, look.stars || look.eclipse ? 0.14f : 0.22f));
    if (look.eclipse) {
        constexpr int Corners = 48;
        std::vector<Vector2> corona;
        for (int i = 0; i < Corners; ++i) {
            const float turn = 2 * Pi * static_cast<float>(i) / Corners;
            const float ray = i % 4 == 0 ? 44 : 28;
            // Odd corners lie 8 outside the sun, even ones 28 or 44, which makes 24 rays, long and
            // short in turn. The long ones reach past the halo, which ends at 34.
            corona.push_back(centre + Vector2(std::cos(turn), std::sin(turn)) * (radius + (i % 2 ? 8 : ray)));
        }
        Fill(FlatShape::Polygon(corona), WithAlpha(look.horizon, 0.5f));
        Fill(FlatShape::Disc(centre, radius + 6), look.horizon);
    }
    Fill(FlatShape::Disc(centre, radius), look.sun);
}

void LandscapePainter::PaintMist(Vector2 centre, float length, float thickness, float strength) {
    Fill(FlatShape::Box({centre.x - length / 2, horizon + centre.y - thickness / 2, length, thickness}, thickness),
         WithAlpha(look.horizon, strength));
}

void LandscapePainter::PaintPeak(const Peak& peak, Colour lit, Colour shaded, float fade) {
    if (look.peaks == WorldLook::Peaks::Sails) return PaintSail(peak, lit, shaded, fade);
    // Wind from the right mirrors the place across the picture: 100 becomes 440.
    const float x = look.windFromRight ? PictureWidth - peak.x : peak.x;
    const float foot = horizon + peak.foot;
    // The highest part stands away from the middle, where the sun is.
    const float outward = x < PictureWidth / 2 ? -1.0f : 1.0f;
    // In the order of PeakFace::Tone, whose value is the index below. Change both together.
    const Colour tones[]{lit, shaded, MixColours(lit, White, 0.7f), MixColours(shaded, White, 0.45f)};
    for (const PeakFace& face : PeakFaces(look.peaks, peak.shape, outward)) {
        std::vector<Vector2> outline;
        for (const Vector2 point : face.outline)
            outline.emplace_back(x + point.x * peak.width, foot - point.y * peak.height);
        const Colour colour = tones[static_cast<int>(face.tone)];
        Fill(FlatShape::Polygon(outline), [&](float y) {
            // 0 at the peak's full height and above, 1 at its foot. Squared below, so the haze
            // gathers at the foot: halfway down it has a quarter of its strength.
            const float down = Clamp01(1 - (foot - y) / peak.height);
            return MixColours(colour, look.horizon, fade * down * down);
        });
    }
}

/// One steep sail of rock, with a long flank towards the wind.
void LandscapePainter::PaintSail(const Peak& peak, Colour lit, Colour shaded, float fade) {
    const float x = look.windFromRight ? PictureWidth - peak.x : peak.x,
                lean = look.windFromRight ? -peak.lean : peak.lean;
    const float foot = horizon + peak.foot, width = peak.width, height = peak.height;
    const Vector2 tip(x + lean * width / 2, foot - height);
    const auto seed = static_cast<float>(peak.shape);

    std::vector<Vector2> outline;
    constexpr int Steps = 9;
    for (int i = 0; i <= Steps; ++i) { // the flank, from the foot up
        const float t = static_cast<float>(i) / Steps, u = 1 - t;
        // A quadratic curve from foot to tip. Its control point lies low and near the middle, so
        // the flank starts flat and ends steep.
        Vector2 at = Vector2(x - width, foot) * u * u +
                     Vector2(x - width * 0.12f, foot - height * 0.16f) * 2.0f * t * u + tip * t * t;
        // Roughens the inner points by at most 1.75% of the height, 3.5 units for a peak of 200.
        // The ends stay put, so that the flank starts on the ground and meets the lee side exactly
        // at the tip.
        if (i > 0 && i < Steps) at.y += (Roughness(seed + static_cast<float>(i) * 3.1f) - 0.5f) * height * 0.035f;
        outline.push_back(at);
    }
    std::vector<Vector2> lee{tip};
    const Vector2 leeFoot(x + width * 0.78f, foot);
    for (int i = 1; i <= 5; ++i) {
        const float t = static_cast<float>(i) / 5;
        Vector2 at = LerpUnclamped(tip, leeFoot, t);
        // The sine is 0 at tip and foot, so just the part between bends: inwards by up to a tenth
        // of the width when the sail leans right, otherwise slightly outwards.
        at.x -= width * 0.1f * std::sin(t * Pi) * (lean > 0 ? 1 : -0.2f);
        lee.push_back(at);
    }
    // Must come before the broken edge is added to `lee`, as the outline needs the outer side
    // alone. The tip is skipped because the flank already ends there.
    outline.insert(outline.end(), lee.begin() + 1, lee.end());

    // Light and shade meet in a broken line below the tip.
    const Vector2 edgeFoot(x + width * 0.02f, foot);
    constexpr float Breaks[]{0, 0.11f, -0.03f, 0.1f, -0.05f, 0.07f, 0};
    // Runs back up from near the foot, so that the polygon closes at the tip.
    for (int i = 6; i >= 1; --i) {
        const float t = static_cast<float>(i) / 7;
        Vector2 at = LerpUnclamped(tip, edgeFoot, t);
        // The first factor damps the breaks close to the tip, where the shaded face is narrow. At
        // i = 1 it is 5/7, which moves the edge by about 0.049 of the width.
        at.x += Breaks[i] * width * 0.62f * std::min(t * 5, 1.0f);
        lee.push_back(at);
    }
    // Captures by value, because the returned function outlives this call and its `colour`.
    auto towardsHaze = [&](Colour colour) {
        return [=, this](float y) {
            return MixColours(colour, MixColours(colour, look.horizon, fade), (y - tip.y) / height);
        };
    };
    // The lit face fills the whole outline and the shaded one goes on top, so no gap can open
    // between them.
    Fill(FlatShape::Polygon(outline), towardsHaze(lit));
    Fill(FlatShape::Polygon(lee), towardsHaze(shaded));
}

}
