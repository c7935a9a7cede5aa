#include "things/Hazards.h"

#include "things/Track.h"

namespace Models {
namespace {

Model Hazard(const char* name, Shape shape) { return RigidModel(std::string("hazards/") + name, std::move(shape)); }

/// A round body in the raccoons' stripes, which wind once round it in `pitch` units of height.
void AddStripedLathe(Shape& shape, const std::vector<Vector2>& profile, float pitch) {
    constexpr int around = 20;
    const auto outwards = [&](float side, float height) {
        const float turn = 2 * Pi * (side / around + height / pitch);
        return Vector3(std::cos(turn), 0, -std::sin(turn));
    };
    const auto at = [&](float side, Vector2 ring) { return outwards(side, ring.y) * ring.x + Up * ring.y; };
    const size_t first = shape.vertices.size();
    for (size_t i = 0; i + 1 < profile.size(); ++i)
        for (int side = 0; side < around; ++side) {
            const Vector2 low = profile[i], high = profile[i + 1];
            const auto s = static_cast<float>(side);
            shape.colour = side / 2 % 2 ? Danger : Paper;
            shape.Quad(at(s, low), at(s + 1, low), at(s + 1, high), at(s, high),
                       outwards(s + 0.5f, (low.y + high.y) / 2));
        }
    shape.LightAsRound(first);
}

void AddHoop(Shape& shape, float radius, float height, float half) {
    shape.Lathe(Up * height, {{radius - 0.06f, -half}, {radius, -half}, {radius, half}, {radius - 0.06f, half}}, 20,
                true);
}

/// Lays a flat shape on the road; its y points down the track.
void LayOnRoad(Shape& shape, const Outline& outline, Colour32 colour, float height) {
    const Matrix kept = shape.place;
    shape.place *= Place(Zero, AngleAxis(-90, Right), One);
    shape.colour = colour;
    shape.Flat(outline, height);
    shape.place = kept;
}

/// So full of paint that it bulges and runs over. Its middle is over the origin.
Model Barrel() {
    Shape shape = Facing();
    std::vector<Vector2> profile;
    for (int i = 0; i <= 6; ++i) profile.emplace_back(0.37f + 0.19f * std::sin(Pi * i / 6), 1.2f * i / 6);
    AddStripedLathe(shape, profile, 7);
    shape.colour = Ink;
    AddHoop(shape, 0.45f, 0.06f, 0.06f);
    AddHoop(shape, 0.45f, 1.15f, 0.06f);
    shape.colour = Danger;
    shape.Ball({0, 1.2f, 0}, {0.42f, 0.2f, 0.42f}, 18, 6);
    shape.Ball({-0.16f, 1.42f, 0.1f}, Vector3(0.12f), 12, 6);
    shape.RoundLimb({0.3f, 1.2f, 0.3f}, {0.37f, 0.92f, 0.37f}, 0.06f, 0.075f, 6);
    shape.colour = Ink;
    shape.Tube(
        Path({{0.08f, 1.35f, 0}, {0.12f, 1.58f, 0}, {0.3f, 1.7f, 0}}, 3), [](float) { return Vector2(0.03f); }, 5);
    Outline spark;
    for (int i = 0; i < 12; ++i) spark.push_back(Vector2(0.32f, 1.71f) + Turn({i % 2 ? 0.07f : 0.18f, 0}, 30.0f * i));
    shape.colour = Unlit(RaccoonEye);
    shape.Flat(spark, 0.04f);
    PaintMask(shape, {0, 0.62f}, {0.34f, 0.34f}, {0.5f, 1}, 0.56f);
    return Hazard("barrel", std::move(shape));
}

/// It stands on the origin, and is long enough to lie across the road.
Model Chimney() {
    constexpr float height = 5.2f;
    Shape shape = Facing();
    std::vector<Vector2> profile;
    for (int i = 0; i <= 12; ++i) profile.emplace_back(0.38f - 0.05f * i / 12, height * i / 12);
    AddStripedLathe(shape, profile, 4.6f);
    shape.colour = Ink;
    AddHoop(shape, 0.43f, 0.1f, 0.1f);
    AddHoop(shape, 0.42f, height - 0.12f, 0.12f);
    shape.colour = Danger;
    shape.Ball(Up * height, {0.34f, 0.16f, 0.34f}, 10, 5);
    for (float turn : {0.0f, 180.0f}) { // upright once it has fallen, to either side
        shape.place = Facing().place * Place({0, 2.75f, 0}, AngleAxis(90, Forward) * AngleAxis(turn, Up), One);
        PaintMask(shape, {0, 0}, {0.38f, 0.38f}, {0, 1}, 0.38f);
    }
    return Hazard("chimney", std::move(shape));
}

/// The kiln that a chimney stands on, out of the mist.
Model ChimneyFoot() {
    Shape shape = Facing();
    shape.colour = Kiln.building;
    shape.Lathe(Zero, {{1.1f, -8}, {0.95f, -3}, {0.72f, -0.8f}, {0.5f, 0.2f}}, 10);
    shape.colour = Kiln.rockTop;
    shape.Lathe(Zero, {{0.5f, 0.16f}, {0.58f, 0.2f}, {0.58f, 0.36f}, {0, 0.36f}}, 10, true);
    return Hazard("chimney_foot", std::move(shape));
}

/// As wide as the road, with a round hole in the middle lane.
Model HoledWall() {
    constexpr float half = 2.15f, top = 2.45f, radius = 0.98f, slant = 0.6f, stripe = 0.36f;
    constexpr Vector2 hole(0, 0.92f);
    Shape shape = Facing();
    const auto paint = [&](Outline piece) {
        for (Vector2& point : piece) point.x -= point.y * slant; // now the stripes stand upright
        for (int i = -12; i < 7; ++i) {
            Outline part = Between(piece, stripe * i, stripe * (i + 1));
            if (part.size() < 3) continue;
            for (Vector2& point : part) point.x += point.y * slant;
            shape.colour = i % 2 ? Danger : Paper;
            for (size_t corner = 2; corner < part.size(); ++corner)
                shape.Triangle({part[0], 0}, {part[corner - 1], 0}, {part[corner], 0});
        }
    };
    const auto rim = [&](float degrees) { return hole + Turn({radius, 0}, degrees); };
    for (int i = 0; i < 6; ++i) {
        const Vector2 right = rim(30.0f * i), left = rim(30.0f * (i + 1));
        paint({left, right, {right.x, top}, {left.x, top}});
    }
    const Outline wing{{radius, 0}, {half, 0}, {half, top}, {radius, top}};
    const Outline foot{{0.42f, 0}, {radius, 0}, rim(0), rim(-35)};
    paint(wing);
    paint({{-half, 0}, {-radius, 0}, {-radius, top}, {-half, top}});
    for (float side : {-1.0f, 1.0f}) {
        shape.colour = Paper;
        shape.Flat(side > 0 ? foot : Mirrored(foot), 0);
        shape.colour = Ink;
        shape.Box({side * half, top / 2, -0.1f}, {0.07f, top / 2, 0.2f}, 0.02f);
        PaintMask(shape, {side * 1.58f, 1.5f}, {0.4f, 0.4f}, {-side, 0}, 0.01f);
    }
    shape.colour = Ink;
    shape.Box({0, top, -0.1f}, {half + 0.12f, 0.06f, 0.22f}, 0.02f);
    std::vector<Vector3> ring;
    for (int i = 0; i <= 20; ++i) ring.emplace_back(rim(-70 + 16.0f * i), -0.08f);
    shape.Tube(ring, [](float) { return Vector2(0.085f, 0.2f); }, 6);
    return Hazard("holed_wall", std::move(shape));
}

/// A market's vaulted awning over one lane, 2.5 long.
Model Awning() {
    constexpr float length = 2.5f, half = 0.62f, eaves = 1.36f, rise = 0.62f;
    constexpr int stripes = 5, steps = 12, clothSteps = steps / 6;
    Shape shape = Facing();
    const auto vault = [&](int step) {
        return Vector2(-half * std::cos(Pi * step / steps), eaves + rise * std::sin(Pi * step / steps));
    };
    for (int i = 0; i < stripes; ++i) {
        const float front = -length * i / stripes, back = -length * (i + 1) / stripes;
        shape.colour = i % 2 ? Paper : Danger;
        for (int step = 0; step < steps; ++step) {
            // Cut open: the hero shows between two strips of cloth.
            if (step >= clothSteps && step < steps - clothSteps) continue;
            const Vector2 a = vault(step), b = vault(step + 1);
            shape.Quad({a, front}, {b, front}, {b, back}, {a, back});
            shape.Quad({a, back}, {b, back}, {b, front}, {a, front});
        }
        for (float x : {-half, half}) { // a scallop of the fringe
            shape.place = Facing().place * Place({x, eaves, (front + back) / 2}, AngleAxis(90, Up), One);
            for (const bool inside : {false, true}) shape.Flat(Oval({0, 0}, {0.25f, 0.22f}, 14), 0, inside);
            shape.place = Facing().place;
        }
    }
    // Ribs over the gap.
    shape.colour = Ink;
    for (float z : {-length / 2, -length + 0.05f}) {
        std::vector<Vector3> rib;
        for (int step = clothSteps; step <= steps - clothSteps; ++step) rib.emplace_back(vault(step), z);
        shape.Tube(rib, [](float) { return Vector2(0.02f); }, 6);
    }
    constexpr Vector3 mask(0, 1.56f, 0); // it hides where the stripes meet
    for (int step = 0; step < steps; ++step) {
        shape.colour = step / 2 % 2 ? Paper : Danger;
        shape.Triangle(mask, {vault(step + 1), 0}, {vault(step), 0});
    }
    shape.colour = Paper;
    shape.Triangle(mask, {vault(0), 0}, {vault(steps), 0});
    for (int i = 0; i < 5; ++i) {
        shape.colour = i % 2 ? Paper : Danger;
        shape.Flat(Oval({(i - 2) * half * 0.4f, eaves - 0.02f}, {half * 0.2f, 0.2f}, 16), -0.01f);
    }
    PaintMask(shape, mask, {0.36f, 0.36f}, {0, -1}, 0.005f);
    shape.colour = Ink;
    for (float x : {-0.6f, 0.6f})
        for (float z : {-0.08f, -length / 2, -length + 0.08f})
            shape.Box({x, eaves / 2, z}, {0.04f, eaves / 2, 0.04f}, 0);
    return Hazard("awning", std::move(shape));
}

constexpr float PoolLength = 3, PoolHalf = 0.625f, WaterLevel = 0.035f;

/// One lane of it. Flat things vanish from afar, so bubbles and dipped reeds stand in it.
Model Water() {
    Shape shape = Facing();
    LayOnRoad(shape, {{-PoolHalf, 0}, {PoolHalf, 0}, {PoolHalf, PoolLength}, {-PoolHalf, PoolLength}},
              Unlit(Hex(0x35205A)), WaterLevel);
    // The waves reach from side to side, so that neighbouring lanes make one pool.
    const auto wave = [](float from, float to) {
        constexpr int Steps = 8;
        Outline outline(2 * Steps + 2);
        for (int i = 0; i <= Steps; ++i) {
            const float x = PoolHalf * (2.0f * i / Steps - 1);
            const float swell = 0.14f * std::cos(4 * Pi * i / Steps);
            outline[i] = {x, from + swell};
            outline[2 * Steps + 1 - i] = {x, to + swell};
        }
        return outline;
    };
    // Dark water shows between the red waves: a red hero is to be seen over it.
    for (float from : {0.2f, 1.15f, 2.1f}) {
        LayOnRoad(shape, wave(from, from + 0.34f), Unlit(Danger), WaterLevel + 0.015f);
        LayOnRoad(shape, wave(from + 0.34f, from + 0.5f), Unlit(Paper), WaterLevel + 0.015f);
    }
    shape.colour = Danger;
    shape.Ball({0.25f, 0.04f, -0.5f}, Vector3(0.16f), 8, 6);
    shape.Ball({-0.22f, 0.04f, -1.3f}, Vector3(0.11f), 8, 6);
    shape.Ball({0.1f, 0.04f, -2.1f}, Vector3(0.14f), 8, 6);
    for (const Vector3 foot : {Vector3(-0.55f, 0, -0.12f), Vector3(0.55f, 0, -0.3f), Vector3(-0.46f, 0, -0.45f)}) {
        const Vector3 tip = foot + Vector3(0.07f, 0.75f + foot.z * 0.6f, 0);
        shape.Tube(
            EvenPath({foot, tip}, 5), [](float t) { return Vector2(t < 0.3f   ? 0.025f
                                                                   : t < 0.9f ? 0.06f
                                                                              : 0.02f); }, 5,
            [](float t) { return static_cast<int>(t * 5) % 2 ? Paper : Danger; });
    }
    return Hazard("water", std::move(shape));
}

/// They cover one piece of water.
Model Lilies() {
    Shape shape = Facing();
    for (int i = 0; i < 3; ++i) {
        const Vector3 middle(i % 2 ? 0.05f : -0.05f, 0, -0.5f - static_cast<float>(i));
        shape.colour = Unlit(Paper);
        shape.Lathe(middle, {{0.5f, 0.04f}, {0.6f, 0.2f}, {0.54f, 0.2f}, {0.5f, 0.12f}}, 12, true);
        shape.colour = Unlit(Willow.rockTop);
        shape.Lathe(middle, {{0.52f, 0.12f}, {0, 0.125f}}, 12);
        const Vector3 flower = middle + Vector3(i % 2 ? 0.48f : -0.48f, 0.18f, 0);
        shape.colour = Willow.accent;
        for (int petal = 0; petal < 5; ++petal) {
            const Vector2 out = Turn({0.17f, 0}, 72.0f * petal);
            shape.RoundLimb(flower, flower + Vector3(out.x, 0.22f, out.y), 0.08f, 0.015f, 5);
        }
    }
    return Hazard("lilies", std::move(shape));
}

/// Where pots will land.
Model Target() {
    Shape shape = Facing();
    int ring = 0;
    for (float radius : {0.6f, 0.46f, 0.32f, 0.17f}) {
        LayOnRoad(shape, Oval({0, 0}, {radius, radius * 1.7f}, 18), Unlit(ring % 2 ? Paper : Danger),
                  WaterLevel + 0.012f * ring);
        ++ring;
    }
    return Hazard("target", std::move(shape));
}

/// Arrows down a lane, towards whoever comes. It is 1 long around the origin, to be stretched.
Model LaneWarning() {
    constexpr int arrows = 8;
    constexpr float step = 1.0f / arrows;
    Shape shape = Facing();
    for (int i = 0; i < arrows; ++i) {
        const float tip = -0.5f + step * i;
        const Outline arrow{{0, tip},
                            {0.45f, tip + step * 0.45f},
                            {0.45f, tip + step * 0.95f},
                            {0, tip + step * 0.5f},
                            {-0.45f, tip + step * 0.95f},
                            {-0.45f, tip + step * 0.45f}};
        LayOnRoad(shape, arrow, Unlit(i % 2 ? Paper : Danger), WaterLevel);
    }
    return Hazard("lane_warning", std::move(shape));
}

/// The striped rope round a captive friend.
Model Bonds() {
    Shape shape;
    std::vector<Vector3> coil;
    for (int i = 0; i <= 36; ++i) {
        const Vector2 out = Turn({1, 0}, 30.0f * i);
        coil.emplace_back(out.x * (0.44f - 0.003f * i), 0.46f + 0.009f * i, out.y * (0.36f - 0.002f * i));
    }
    shape.Tube(
        coil, [](float) { return Vector2(0.06f); }, 6,
        [](float t) { return static_cast<int>(t * 36) % 2 ? Danger : Paper; }, Up);
    return Hazard("bonds", std::move(shape));
}

}

std::vector<Model> Hazards() {
    return {Barrel(), Chimney(), ChimneyFoot(), HoledWall(),   Awning(),
            Water(),  Lilies(),  Target(),      LaneWarning(), Bonds()};
}

}
