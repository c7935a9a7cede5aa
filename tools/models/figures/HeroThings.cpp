#include "figures/Outfit.h"

namespace Models {
namespace {

constexpr Colour32 Snow = Hex(0xF4F5FF), Plank = Hex(0xE9A766), KiteBlue = Hex(0x45A8EE);

/// From the bar that the hands hold. Two sails lean back, so that the camera behind sees them and the road.
Shape Kite() {
    Shape shape;
    const Vector3 nose(0, 1.25f, 0.55f), keel(0, 0.78f, -0.42f);
    for (float side : {-1.0f, 1.0f}) {
        const Vector3 wing(side * 1.15f, 0.62f, -0.4f);
        const std::vector<Vector3> edge = Path({nose, {side * 0.7f, 1.08f, 0.2f}, wing}, 6);
        for (size_t i = 0; i + 1 < edge.size(); ++i) {
            shape.colour = Unlit(i / 4 == 1 ? KiteBlue : Paper);
            shape.Triangle(keel, edge[i], edge[i + 1]);
            shape.Triangle(edge[i + 1], edge[i], keel);
        }
        shape.colour = Ink;
        shape.Tube(edge, [](float) { return Vector2(0.02f); }, 5);
        shape.RoundLimb({side * 0.56f, 0, 0}, {side * 0.62f, 0.95f, 0}, 0.012f, 0.012f, 5);
    }
    shape.RoundLimb(nose, keel, 0.018f, 0.018f, 5);
    shape.RoundLimb({-0.58f, 0, 0}, {0.58f, 0, 0}, 0.024f, 0.024f, 6);
    return shape;
}

/// Radius 1, with lumps that show how it rolls.
Shape Snowball() {
    Shape shape;
    shape.colour = Snow;
    shape.Ball(Zero, Vector3(1), 28, 16);
    constexpr int Lumps = 11;
    for (int i = 0; i < Lumps; ++i) {
        const float height = 1 - (2 * i + 1.0f) / Lumps, turn = 2.4f * i, out = std::sqrt(1 - height * height);
        shape.Ball(0.76f * Vector3(out * std::cos(turn), height, out * std::sin(turn)),
                   Vector3(0.32f + 0.03f * (i % 3)), 12, 6);
    }
    return shape;
}

Shape Debris() {
    Shape shape;
    shape.colour = Plank;
    shape.Box({0, 1.05f, 0}, {0.11f, 0.3f, 0.03f}, 0.02f);
    return shape;
}

/// A small sun that looks along z, white so that a material can give it its hero's colour.
Shape Crystal() {
    Shape shape;
    shape.colour = Hex(0xFFFFFF);
    shape.Ball(Zero, {0.15f, 0.15f, 0.11f}, 20, 8);
    shape.colour = Unlit(Hex(0xFFFFFF));
    constexpr int Rays = 10;
    for (int i = 0; i < Rays; ++i) {
        shape.place = Place(Zero, FromEuler({0, 0, 360.0f * i / Rays}), Vector3(1));
        shape.Flat(Sail({0, 0.23f}, 0.055f), 0);
        shape.Flat(Sail({0, 0.23f}, 0.055f), 0, true);
    }
    return shape;
}

}

Model MakeHeroThings() {
    Model model{.name = "hero_things"};
    model.parts = {{"kite", Kite()}, {"snowball", Snowball()}, {"debris", Debris()}, {"crystal", Crystal()}};
    return model;
}

}
