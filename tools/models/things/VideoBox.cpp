/*
 * Builds the small models around the videos with the drawing helpers of the track: a box with a
 * play sign, a wheel, a plinth and two stars that differ only in name and colour. Flat pictures
 * are stacked by PaintLayer.
 */
#include "things/VideoBox.h"

#include "things/Track.h"

namespace Models {
namespace {

Model VideoBox() {
    constexpr float Front = 0.3f;
    Shape shape = Facing();
    shape.colour = SaffronBay.rock;
    shape.Box({0, 0.27f, 0}, {0.35f, 0.27f, Front}, 0.04f);
    shape.colour = Gold;
    shape.Box({0, 0.55f, 0}, {0.39f, 0.06f, Front + 0.04f});
    shape.colour = Unlit(Paper);
    shape.Flat(Oval({0, 0.25f}, Vector2(0.18f), 24), Front + PaintLayer);
    shape.colour = Unlit(SaffronBay.road);
    // The corners' mean x is (-0.06 + 0.115 - 0.06) / 3, almost 0, so the triangle looks centred
    // on the disc.
    shape.Flat({{-0.06f, 0.15f}, {0.115f, 0.25f}, {-0.06f, 0.35f}}, Front + 2 * PaintLayer);
    return RigidModel("videos/box", std::move(shape));
}

/// It looks the same after half a turn.
Model SmallWheel() {
    constexpr int Pieces = 8;
    constexpr int Steps = 4;
    constexpr float Radius = 0.3f;
    const Colour32 colours[] = {Gold, Paper, SaffronBay.accent, Paper};
    Shape shape = Facing();
    shape.colour = Unlit(Ink);
    const Outline rim = Oval({0, 0}, Vector2(Radius + 0.035f), Pieces * Steps);
    shape.Flat(rim, 0, true);
    shape.Flat(rim, 0);
    for (int piece = 0; piece < Pieces; ++piece) {
        Outline wedge{{0, 0}};
        // Each piece spans four steps of 11.25 degrees and includes both ends, so neighbours share
        // an edge. The four colours go round twice, so piece 5 looks like piece 1.
        for (int step = 0; step <= Steps; ++step)
            wedge.push_back(Turn({Radius, 0}, 360.0f / (Pieces * Steps) * static_cast<float>(piece * Steps + step)));
        shape.colour = Unlit(colours[piece % 4]);
        shape.Flat(wedge, PaintLayer);
    }
    shape.colour = Unlit(Ink);
    shape.Flat(Oval({0, 0}, Vector2(0.06f)), 2 * PaintLayer);
    return RigidModel("videos/wheel", std::move(shape));
}

Model RingStar(const std::string& path, Colour32 colour) {
    Shape shape = Facing();
    const auto addStar = [&](float radius, float z) {
        for (int tip = 0; tip < 5; ++tip) {
            const float angle = 90 + 72 * static_cast<float>(tip);
            const Vector2 valley(radius * 0.52f, 0);
            // A kite from the middle over a valley to the tip and back over the next valley. The
            // valleys lie 36 degrees to each side, halfway to the next tip, so the five kites
            // join.
            shape.Flat({{0, 0}, Turn(valley, angle - 36), Turn({radius, 0}, angle), Turn(valley, angle + 36)}, z);
        }
    };
    shape.colour = Unlit(Ink);
    addStar(0.17f, 0);
    shape.colour = Unlit(colour);
    addStar(0.125f, PaintLayer);
    return RigidModel(path, std::move(shape));
}

Model Plinth() {
    Shape shape;
    shape.colour = SaffronBay.rock;
    // The rock and its top share nine sides and the ring of 0.8 at -0.1, so they meet without a
    // gap. The top lies at 0.
    shape.Lathe(Zero, {{1.25f, -2}, {0.8f, -0.1f}}, 9, true);
    shape.colour = SaffronBay.rockTop;
    shape.Lathe(Zero, {{0.8f, -0.1f}, {0.78f, 0}, {0, 0}}, 9, true);
    return RigidModel("videos/plinth", std::move(shape));
}

}

std::vector<Model> VideoThings() {
    return {VideoBox(), SmallWheel(), Plinth(), RingStar("videos/star", Gold), RingStar("videos/star_off", Paper)};
}

}
