#include "things/Rides.h"

#include "places/Scenery.h"
#include "things/Track.h"

namespace Models {
namespace {

Model Ride(const char* name, Shape shape) { return RigidModel(std::string("rides/") + name, std::move(shape)); }

/// Gold chevrons on the road before the origin: this lane.
Model Invitation() {
    Shape shape = Facing();
    shape.colour = Unlit(Gold);
    for (int i = 0; i < 3; ++i) {
        const auto at = [&](float x, float back) { return Vector3(x, 0.035f, 0.3f + 1.5f * i + back); };
        shape.Quad(at(-0.42f, 1.3f), at(0, 0.65f), at(0, 0), at(-0.42f, 0.65f));
        shape.Quad(at(0.42f, 0.65f), at(0, 0), at(0, 0.65f), at(0.42f, 1.3f));
    }
    return Ride("invitation", std::move(shape));
}

// ---------------------------------------------------------------- swings

/// A swing is a bar as wide as the heroes' hands. Its origin is at the hook, which waits so far above the road.
constexpr float HookHeight = 1.9f;
constexpr Vector3 BarEnd{0.46f, 0.07f, -0.24f};
constexpr Vector2 MillRope{4.8f, 4.4f}; // where it ends, from the middle of the road
constexpr float WillowsAside = 6;

/// Two ropes hold it, which end there and on the other side.
void AddSwing(Shape& shape, Vector3 ropeEnd, Colour32 rope) {
    const Vector3 other(-1, 1, 1);
    shape.colour = Unlit(Gold);
    shape.RoundLimb(BarEnd * other, BarEnd, 0.05f, 0.05f, 8);
    shape.colour = Unlit(rope);
    for (Vector3 side : {Vector3(1), other}) {
        shape.Ball(BarEnd * side, Vector3(0.08f), 10, 8);
        shape.RoundLimb(BarEnd * side, ropeEnd * side, 0.024f, 0.024f, 5);
    }
}

/// Its ropes lead to the mills on both sides of the road: seen from the run, they pass beside the score.
Model MillSwing() {
    Shape shape = Facing();
    AddSwing(shape, {MillRope.x, MillRope.y - HookHeight, 0}, Paper);
    return Ride("mill_swing", std::move(shape));
}

Model Mills() {
    Shape shape;
    for (float side : {-1.0f, 1.0f}) {
        const Vector3 foot(side * MillRope.x, 1.5f, 0);
        shape.colour = SaffronBay.building;
        shape.Lathe({foot.x, 0, 0}, {{1.2f, RockFoot}, {0.85f, -2}, {0.72f, foot.y}}, 10);
        shape.colour = SaffronBay.kerb;
        shape.Lathe(foot, {{0.72f, -0.2f}, {0.92f, -0.12f}, {0.92f, 0.06f}, {0, 0.08f}}, 10, true);
        AddWindmill(shape, shape, foot, 1.15f, SaffronBay);
        shape.place = Matrix(1);
    }
    return Ride("mills", std::move(shape));
}

/// Three hang side by side, each below a leaf that floats: ropes to the willows would cross the heroes beside them.
Model WillowSwing() {
    constexpr float Leaf = 1.02f;
    Shape shape = Facing();
    AddSwing(shape, {0.3f, Leaf, BarEnd.z}, Willow.stem);
    shape.colour = Willow.rockTop;
    shape.Lathe({0, Leaf, BarEnd.z}, {{0, 0}, {0.4f, -0.02f}, {0.46f, 0.02f}, {0.27f, 0.1f}, {0, 0.13f}}, 14);
    return Ride("willow_swing", std::move(shape));
}

Model Willows() {
    Shape shape;
    for (float side : {-1.0f, 1.0f}) AddWillowTree(shape, {side * WillowsAside, 0, 0}, 5.6f);
    return Ride("willows", std::move(shape));
}

// ---------------------------------------------------------------- Frost Spires

/// The middle is what the hero takes along; the drifts beside it stay.
Model SnowHeap() {
    Shape middle = Facing(), drifts = Facing();
    middle.colour = drifts.colour = Frost.rockTop;
    middle.Ball({0, 0.5f, -1}, {1.05f, 1.05f, 1}, 26, 14);
    middle.Ball({0.12f, 1.55f, -1}, Vector3(0.52f), 18, 10);
    middle.colour = Ink;
    middle.RoundLimb({0.2f, 1.9f, -1}, {0.3f, 2.85f, -1}, 0.03f, 0.025f, 5);
    middle.colour = Unlit(Gold);
    middle.Flat(Mirrored(Sail({-0.52f, 2.55f}, 0.34f)), -1);
    for (float side : {-1.0f, 1.0f}) {
        drifts.Ball({side * 1.2f, 0.05f, -0.9f}, {0.8f, 0.72f, 0.85f}, 18, 10);
        drifts.Ball({side * 1.85f, 0, -0.6f}, {0.55f, 0.45f, 0.7f}, 14, 8);
        drifts.Ball({side * 0.72f, 0, -0.05f}, {0.4f, 0.26f, 0.4f}, 12, 6);
    }
    Model model{.name = "rides/snow_heap"};
    model.parts.push_back({"middle", std::move(middle)});
    model.parts.push_back({"drifts", std::move(drifts)});
    return model;
}

/// 3 units of it, 1 high, with one post and its two lanterns.
Model Cable() {
    Shape shape = Facing();
    shape.Tube(
        EvenPath({{0, 0.93f, 0}, {0, 0.93f, -3}}, 6), [](float) { return Vector2(0.075f); }, 6,
        [](float t) { return static_cast<int>(t * 6) % 2 ? Frost.kerb : Frost.accent; }, Up);
    shape.colour = Ink;
    shape.Box({0, 0.44f, -0.3f}, {0.05f, 0.44f, 0.05f}, 0);
    shape.Box({0, 0.82f, -0.3f}, {0.46f, 0.03f, 0.03f}, 0);
    shape.Box({0, 0.03f, -0.3f}, {0.2f, 0.03f, 0.2f}, 0);
    for (float x : {-0.4f, 0.4f}) {
        shape.colour = Unlit(Frost.accent);
        shape.Ball({x, 0.55f, -0.3f}, {0.16f, 0.19f, 0.16f}, 8, 6);
        shape.colour = Ink;
        shape.Lathe({x, 0.7f, -0.3f}, {{0.12f, 0}, {0, 0.13f}}, 6);
    }
    return Ride("cable", std::move(shape));
}

// ---------------------------------------------------------------- Heather Bells

void AddArch(Shape& shape, float half, float height, float radius) {
    shape.colour = Heather.kerb;
    shape.Tube(
        Path({{-half, 0, 0},
              {-half, height * 0.62f, 0},
              {-half * 0.7f, height * 0.92f, 0},
              {0, height, 0},
              {half * 0.7f, height * 0.92f, 0},
              {half, height * 0.62f, 0},
              {half, 0, 0}},
             5),
        [=](float t) { return Vector2(radius * (1 + 0.3f * std::abs(2 * t - 1))); }, 8);
}

/// The origin of its part `bell` is where that hangs, 2.5 high in the arch.
Model Bell() {
    Shape arch = Facing(), bell = Facing();
    AddArch(arch, 0.62f, 2.55f, 0.055f);
    bell.colour = Gold;
    bell.Lathe(Zero, {{0.46f, -0.92f}, {0.34f, -0.72f}, {0.28f, -0.4f}, {0.2f, -0.2f}, {0.05f, -0.12f}, {0.04f, 0}},
               24);
    bell.colour = GoldRim;
    bell.Lathe(Zero, {{0, -0.9f}, {0.44f, -1}, {0.5f, -0.97f}, {0.45f, -0.88f}}, 24);
    bell.Flat(Sail({0, -0.55f}, 0.14f), 0.33f);
    bell.colour = Ink;
    bell.Ball({0, -1.06f, 0}, Vector3(0.11f), 12, 6);
    Model model{.name = "rides/bell"};
    model.parts.push_back({"arch", std::move(arch)});
    model.parts.push_back({"bell", std::move(bell)});
    return model;
}

/// Paper bellows that lie flat while they are scaled down in y: 7 units of slope, then 6 of deck, 1.9 high.
Model FoldingRamp() {
    constexpr float slope = 7, height = 1.9f, half = 0.56f;
    constexpr int length = 13, folds = 6;
    Shape shape = Facing();
    const auto top = [&](float x, float along) { return Vector3(x, height * std::min(1.0f, along / slope), -along); };
    for (int i = 0; i < length; ++i) {
        const auto from = static_cast<float>(i), to = from + 1;
        shape.colour = Unlit(i % 2 ? Heather.boxTrim : Heather.rockTop);
        shape.Quad(top(-half, from), top(half, from), top(half, to), top(-half, to));
        for (int fold = 0; fold < folds; ++fold) {
            const auto at = [&](float side, float along, int crease) {
                return top(side * (crease % 2 ? half - 0.12f : half), along) * Vector3(1, float(crease) / folds, 1);
            };
            shape.colour = fold % 2 ? Heather.box : Heather.boxTrim;
            shape.Quad(at(1, from, fold), at(1, to, fold), at(1, to, fold + 1), at(1, from, fold + 1));
            shape.Quad(at(-1, to, fold), at(-1, from, fold), at(-1, from, fold + 1), at(-1, to, fold + 1));
        }
    }
    return Ride("folding_ramp", std::move(shape));
}

/// An arch over the road. The origin of its part `tubes` is their bar, 3 high.
/// The arch clears the camera, and the tubes leave the middle free: neither comes between it and the hero.
Model Chimes() {
    Shape arch = Facing(), tubes = Facing();
    AddArch(arch, 2.15f, 5.7f, 0.08f);
    tubes.colour = Ink;
    tubes.Box(Zero, {1.85f, 0.03f, 0.03f}, 0);
    for (int i : {-7, -6, -5, -4, 4, 5, 6, 7}) {
        const float x = 0.25f * i, length = 0.45f * (std::abs(i) - 2.5f);
        tubes.colour = Ink;
        tubes.Box({x, -0.08f, 0}, {0.012f, 0.08f, 0.012f}, 0);
        tubes.colour = i % 2 ? Heather.accent : Heather.kerb;
        tubes.RoundLimb({x, -0.2f, 0}, {x, -0.2f - length, 0}, 0.08f, 0.08f, 6);
    }
    Model model{.name = "rides/chimes"};
    model.parts.push_back({"arch", std::move(arch)});
    model.parts.push_back({"tubes", std::move(tubes)});
    return model;
}

}

std::vector<Model> Rides() {
    return {Invitation(), MillSwing(), Mills(),       WillowSwing(), Willows(),
            SnowHeap(),   Cable(),     FoldingRamp(), Bell(),        Chimes()};
}

}
