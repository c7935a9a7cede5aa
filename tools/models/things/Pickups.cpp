#include "things/Pickups.h"

#include "things/Track.h"

namespace Models {
namespace {

constexpr float BadgeRadius = 0.46f, BadgeFront = 0.05f;

/// A paper disc with a gold rim, on which a sign is painted layer by layer.
class Badge {
public:
    Badge() {
        constexpr int around = 22;
        shape.colour = GoldRim;
        std::vector<Shape::Ring> rings;
        for (Vector2 step : {Vector2(BadgeRadius - 0.02f, BadgeFront), Vector2(BadgeRadius, 0),
                             Vector2(BadgeRadius - 0.02f, -BadgeFront)}) {
            Shape::Ring ring;
            for (Vector2 point : Oval({0, 0}, Vector2(step.x), around)) ring.points.emplace_back(point, step.y);
            rings.push_back(std::move(ring));
        }
        shape.Loft(rings);
        shape.Flat(Oval({0, 0}, Vector2(BadgeRadius - 0.02f), around), -BadgeFront, true);
        Paint(Oval({0, 0}, Vector2(BadgeRadius - 0.02f), around), Gold);
        Paint(Oval({0, 0}, Vector2(BadgeRadius - 0.07f), around), Paper);
    }

    void Paint(const Outline& outline, Colour32 colour) {
        shape.colour = Unlit(colour);
        shape.Flat(outline, front);
        front += PaintLayer;
    }
    Model Named(const char* name) { return RigidModel(std::string("pickups/") + name, std::move(shape)); }

private:
    Shape shape = Facing();
    float front = BadgeFront;
};

/// A straight line with square ends.
Outline Bar(Vector2 from, Vector2 to, float width) {
    const Vector2 aside = Turn(Normalised(to - from), 90) * (width / 2);
    return {from - aside, to - aside, to + aside, from + aside};
}

/// Part of a circle, from one angle to another in degrees.
void AppendArc(Outline& outline, Vector2 centre, float radius, float from, float to) {
    constexpr int steps = 8;
    for (int i = 0; i <= steps; ++i)
        outline.push_back(centre + Turn({radius, 0}, Lerp(from, to, static_cast<float>(i) / steps)));
}

Model Shield() {
    Badge badge;
    badge.Paint({{0, -0.31f},
                 {0.13f, -0.22f},
                 {0.21f, -0.09f},
                 {0.24f, 0.06f},
                 {0.24f, 0.2f},
                 {0.11f, 0.23f},
                 {0, 0.3f},
                 {-0.11f, 0.23f},
                 {-0.24f, 0.2f},
                 {-0.24f, 0.06f},
                 {-0.21f, -0.09f},
                 {-0.13f, -0.22f}},
                Ink);
    badge.Paint(Sail({0.02f, 0.01f}, 0.17f), Paper);
    return badge.Named("shield");
}

Model Magnet() {
    constexpr float outer = 0.24f, inner = 0.095f, bend = -0.04f, tip = 0.12f;
    Badge badge;
    Outline horseshoe{{-outer, tip}};
    AppendArc(horseshoe, {0, bend}, outer, 180, 360);
    horseshoe.emplace_back(outer, tip);
    horseshoe.emplace_back(inner, tip);
    AppendArc(horseshoe, {0, bend}, inner, 360, 180);
    horseshoe.emplace_back(-inner, tip);
    badge.Paint(horseshoe, Ink);
    for (float x : {-(outer + inner) / 2, (outer + inner) / 2})
        badge.Paint(Bar({x, tip}, {x, tip + 0.12f}, outer - inner), GoldRim);
    return badge.Named("magnet");
}

Model DoubleCoins() {
    Badge badge;
    for (Vector2 centre : {Vector2(0.11f, 0.07f), Vector2(-0.11f, -0.07f)}) {
        badge.Paint(Oval(centre, Vector2(0.21f)), Ink);
        badge.Paint(Oval(centre, Vector2(0.15f)), Gold);
        badge.Paint(Sail(centre + Vector2(0.012f, 0), 0.11f), Ink);
    }
    return badge.Named("double_coins");
}

/// The sun.
Model Power() {
    constexpr int rays = 8;
    Badge badge;
    badge.Paint(Oval({0, 0}, Vector2(0.18f)), Ink);
    badge.Paint(Oval({0, 0}, Vector2(0.115f)), Gold);
    for (int i = 0; i < rays; ++i) {
        const Vector2 outwards = Turn({1, 0}, 360.0f * static_cast<float>(i) / rays);
        badge.Paint(Bar(outwards * 0.22f, outwards * 0.34f, 0.075f), Ink);
    }
    return badge.Named("power");
}

Model ScoreMultiplier() {
    Badge badge;
    badge.Paint(Bar({-0.28f, -0.16f}, {-0.06f, 0.06f}, 0.075f), Ink);
    badge.Paint(Bar({-0.28f, 0.06f}, {-0.06f, -0.16f}, 0.075f), Ink);
    badge.Paint({{0.07f, -0.22f},
                 {0.2f, -0.22f},
                 {0.2f, 0.04f},
                 {0.3f, 0.04f},
                 {0.135f, 0.27f},
                 {-0.03f, 0.04f},
                 {0.07f, 0.04f}},
                Ink);
    return badge.Named("score_multiplier");
}

/// The ring of light around a pickup, as the sun has one. Its material gives the colour.
Model Halo() {
    Shape shape = Facing();
    shape.colour = Hex(0xFFFFFF);
    shape.Flat(Oval({0, 0}, Vector2(0.62f), 24), -0.07f);
    return RigidModel("pickups/halo", std::move(shape));
}

Model CoinBox() {
    constexpr float half = 0.32f;
    Shape shape;
    shape.colour = Hex(0xE9A766);
    shape.Box({0, -0.04f, 0}, {half, 0.28f, half}, 0.02f);
    shape.colour = GoldRim;
    shape.Box({0, -0.3f, 0}, {half + 0.025f, 0.04f, half + 0.025f}, 0.015f);
    shape.colour = Gold;
    shape.Box({0, 0.28f, 0}, {half + 0.05f, 0.085f, half + 0.05f}, 0.03f);
    for (float angle : {0.0f, 90.0f, 180.0f, 270.0f}) { // it turns, so every side has a coin
        shape.place = Place(Zero, AngleAxis(angle, Up), One);
        shape.colour = Unlit(Ink);
        shape.Flat(Oval({0, -0.035f}, Vector2(0.205f), 14), half + PaintLayer);
        shape.colour = Unlit(Gold);
        shape.Flat(Oval({0, -0.035f}, Vector2(0.17f), 14), half + 2 * PaintLayer);
        shape.colour = Unlit(GoldRim);
        shape.Flat(Sail({0.012f, -0.04f}, 0.12f), half + 3 * PaintLayer);
    }
    return RigidModel("pickups/coin_box", std::move(shape));
}

/// A coil under a gold pad, and above it two sails that point up.
Model Spring() {
    Shape shape = Facing();
    shape.colour = Paper;
    shape.Lathe(Zero, {{0.5f, 0}, {0.46f, 0.07f}, {0, 0.07f}}, 16, true);
    std::vector<Vector3> coil;
    for (int i = 0; i <= 27; ++i) {
        const Vector2 around = Turn({0.26f, 0}, 40.0f * static_cast<float>(i));
        coil.emplace_back(around.x, 0.07f + 0.013f * static_cast<float>(i), around.y);
    }
    shape.colour = Ink;
    shape.Tube(coil, [](float) { return Vector2(0.035f); }, 5, {}, Up);
    shape.colour = GoldRim;
    shape.Lathe(Zero, {{0, 0.4f}, {0.42f, 0.4f}, {0.48f, 0.47f}}, 16, true);
    shape.colour = Gold;
    shape.Lathe(Zero, {{0.48f, 0.47f}, {0.44f, 0.54f}, {0, 0.56f}}, 16, true);
    for (float foot : {0.72f, 1.08f}) {
        shape.colour = Unlit(foot < 0.8f ? Gold : Paper);
        const Outline wing{
            {0, foot + 0.16f}, {0.36f, foot}, {0.29f, foot + 0.18f}, {0.17f, foot + 0.33f}, {0, foot + 0.44f}};
        shape.Flat(wing, 0);
        shape.Flat(Mirrored(wing), 0);
    }
    return RigidModel("pickups/spring", std::move(shape));
}

/// An autumn leaf, until an event brings a token of its own.
Model Token() {
    Shape shape = Facing();
    shape.place = shape.place * Place(Zero, AngleAxis(-28, Forward), One);
    Outline half;
    for (int i = 0; i <= 8; ++i) {
        const float t = static_cast<float>(i) / 8;
        half.emplace_back(0.25f * std::sin(Pi * std::pow(t, 0.8f)), -0.33f + 0.75f * t);
    }
    shape.colour = Unlit(Hex(0xE0622B));
    shape.Flat(half, 0);
    shape.colour = Unlit(Hex(0xFF9A52));
    shape.Flat(Mirrored(half), 0);
    shape.colour = Unlit(Hex(0x7A3B4A));
    shape.Flat({{-0.022f, -0.44f}, {0.022f, -0.44f}, {0, 0.32f}}, PaintLayer);
    for (float side : {-1.0f, 1.0f})
        for (float y : {-0.2f, -0.02f}) shape.Flat(Bar({0, y}, {side * 0.13f, y + 0.13f}, 0.024f), PaintLayer);
    return RigidModel("pickups/token", std::move(shape));
}

}

std::vector<Model> Pickups() {
    return {Shield(), Magnet(), DoubleCoins(), Power(), ScoreMultiplier(), Halo(), CoinBox(), Spring(), Token()};
}

Shape FestivalLeaf() { return Token().parts[0].shape; }

}
