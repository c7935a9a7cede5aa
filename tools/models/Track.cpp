#include "Track.h"

#include <algorithm>

namespace Models {
namespace {

/// Shapes are drawn as a player sees them, looking along z with right to the right, and then turned to face the runner.
Shape Facing() {
    Shape shape;
    shape.place = Place(Vector3(0), AngleAxis(180, Up), Vector3(1));
    return shape;
}

/// What is left of an outline between two upright lines.
Outline Between(const Outline& outline, float left, float right) {
    Outline result = outline;
    for (const auto& [edge, side] : {std::pair(left, 1.0f), std::pair(right, -1.0f)}) {
        const Outline whole = std::move(result);
        result.clear();
        for (size_t i = 0; i < whole.size(); ++i) {
            const Vector2 a = whole[i], b = whole[(i + 1) % whole.size()];
            const float fromA = (a.x - edge) * side, fromB = (b.x - edge) * side;
            if (fromA >= 0) result.push_back(a);
            if (fromA * fromB < 0) result.push_back(a + (b - a) * (fromA / (fromA - fromB)));
        }
    }
    return result;
}

constexpr float Layer = 0.006f; // between paints that lie on each other

/// The raccoons' mask, painted on a board: two sails that meet. Its eyes look where the runner must go.
void PaintMask(Shape& shape, Vector2 middle, Vector2 size, Vector2 gaze, float front) {
    const auto put = [&](Outline outline, Colour32 colour, int layer) {
        for (Vector2& point : outline) point = middle + point * size;
        shape.colour = colour;
        shape.Flat(outline, front + Layer * layer);
    };
    const Outline half{{0, -0.2f}, {0.14f, -0.46f}, {0.5f, -0.5f},  {0.84f, -0.26f},
                       {1, 0.28f}, {0.62f, 0.5f},   {0.26f, 0.44f}, {0, 0.12f}};
    Outline whole = half;
    for (size_t i = half.size() - 1; i-- > 1;) whole.emplace_back(-half[i].x, half[i].y);
    Outline halo = whole;
    for (Vector2& point : halo) point *= Vector2(1.13f, 1.22f);
    put(Blob(halo, 2), Paper, 1);
    put(Blob(whole, 2), Ink, 2);
    for (float side : {-1.0f, 1.0f}) {
        const Vector2 eye(side * 0.47f, 0);
        put(Oval(eye, {0.27f, 0.31f}, 12), RaccoonEye, 3);
        put(Oval(eye + gaze * Vector2(0.13f, 0.15f), {0.125f, 0.16f}, 8), Ink, 4);
    }
}

void AddDrip(Shape& shape, float x, float top, float width, float length, float z) {
    Outline outline{{x - width, top}};
    for (int i = 0; i <= 5; ++i) {
        const float turn = Pi + Pi * i / 5;
        outline.emplace_back(x + width * std::cos(turn), top - length + width * std::sin(turn));
    }
    outline.emplace_back(x + width, top);
    shape.colour = Danger;
    shape.Flat(outline, z);
}

/// Paper with slanting red stripes.
void AddBoard(Shape& shape, float halfWidth, float bottom, float top, int stripes) {
    constexpr float front = 0.12f, thickness = 0.09f;
    const Vector3 middle(0, (bottom + top) / 2, front - thickness / 2);
    shape.colour = Paper;
    shape.Box(middle, {halfWidth, (top - bottom) / 2, thickness / 2}, 0.025f);
    shape.colour = Danger;
    const float step = 2 * halfWidth / stripes, slant = std::min((top - bottom) * 0.6f, step * 1.4f),
                edge = halfWidth - 0.01f;
    for (int i = -2; i < stripes; ++i) {
        const float x = -halfWidth + (i + 0.1f) * step;
        const Outline stripe{{x, bottom + 0.01f},
                             {x + step * 0.5f, bottom + 0.01f},
                             {x + step * 0.5f + slant, top - 0.01f},
                             {x + slant, top - 0.01f}};
        const Outline seen = Between(stripe, -edge, edge);
        if (seen.size() > 2) shape.Flat(seen, front + 0.003f);
    }
}
constexpr float BoardFront = 0.123f;

void AddPosts(Shape& shape, float x, float height) {
    shape.colour = Ink;
    for (float side : {-1.0f, 1.0f}) {
        shape.Box({side * x, height / 2, 0}, {0.05f, height / 2, 0.05f}, 0.02f);
        shape.Box({side * x, 0.035f, 0}, {0.09f, 0.035f, 0.2f}, 0);
    }
}

Model LowBarrier() {
    Shape shape = Facing();
    AddPosts(shape, 0.47f, 0.64f);
    AddBoard(shape, 0.57f, 0.34f, 0.67f, 5);
    PaintMask(shape, {0, 0.505f}, {0.25f, 0.25f}, {0, 1}, BoardFront);
    AddDrip(shape, -0.44f, 0.345f, 0.027f, 0.1f, 0.1f);
    AddDrip(shape, -0.36f, 0.345f, 0.02f, 0.05f, 0.1f);
    AddDrip(shape, 0.4f, 0.345f, 0.027f, 0.07f, 0.1f);
    return RigidModel("low_barrier", std::move(shape));
}

Model HighBarrier() {
    Shape shape = Facing();
    AddPosts(shape, 0.57f, 2.08f);
    AddBoard(shape, 0.61f, 1.13f, 1.97f, 4);
    PaintMask(shape, {0, 1.55f}, {0.42f, 0.42f}, {0, -1}, BoardFront);
    AddDrip(shape, -0.4f, 1.135f, 0.03f, 0.13f, 0.1f);
    AddDrip(shape, -0.3f, 1.135f, 0.02f, 0.06f, 0.1f);
    AddDrip(shape, 0.44f, 1.135f, 0.03f, 0.09f, 0.1f);
    return RigidModel("high_barrier", std::move(shape));
}

/// Down to the ground: the eyes look to the free lane.
Model Wall(const char* name, float side) {
    Shape shape = Facing();
    AddPosts(shape, 0.57f, 2.08f);
    AddBoard(shape, 0.61f, 0.04f, 1.97f, 3);
    PaintMask(shape, {0, 1.4f}, {0.42f, 0.42f}, {side, 0}, BoardFront);
    return RigidModel(name, std::move(shape));
}

Model Coin() {
    Shape shape = Facing();
    constexpr int around = 18;
    constexpr float radius = 0.27f, half = 0.045f;
    shape.colour = GoldRim;
    std::vector<Shape::Ring> rings;
    for (const auto& [size, depth] : {std::pair(0.25f, half), std::pair(radius, 0.0f), std::pair(0.25f, -half)}) {
        Shape::Ring ring;
        for (Vector2 p : Oval({0, 0}, Vector2(size), around)) ring.points.emplace_back(p, depth);
        rings.push_back(std::move(ring));
    }
    shape.Loft(rings);
    for (bool back : {false, true}) { // it turns, so both sides count
        const float side = back ? -1.0f : 1.0f;
        const auto put = [&](const Outline& outline, Colour32 colour, float above) {
            shape.colour = Unlit(colour);
            shape.Flat(outline, side * (half + above), back);
        };
        put(Oval({0, 0}, Vector2(0.25f), around), Gold, 0);
        put(Oval({0, 0}, Vector2(0.185f), 14), GoldCentre, Layer);
        put(back ? Mirrored(Sail({0.01f, -0.005f}, 0.135f)) : Sail({0.01f, -0.005f}, 0.135f), GoldRim, 2 * Layer);
    }
    return RigidModel("coin", std::move(shape));
}

// ---------------------------------------------------------------- safe things

constexpr float BoxHeight = 1, BoxLength = 3, RampLength = 2.4f;

Model Crate(const WorldPalette& world) {
    Shape shape = Facing(); // it lies behind its front, which is at 0
    const float middle = -BoxLength / 2;
    shape.colour = world.box;
    shape.Box({0, 0.49f, middle}, {0.54f, 0.45f, BoxLength / 2 - 0.02f}, 0);
    shape.colour = world.boxTrim;
    shape.Box({0, BoxHeight - 0.05f, middle}, {0.58f, 0.05f, BoxLength / 2}, 0.02f);
    shape.Box({0, 0.05f, middle}, {0.58f, 0.05f, BoxLength / 2}, 0.02f);
    for (float side : {-1.0f, 1.0f})
        for (float end : {-0.06f, -BoxLength + 0.06f}) shape.Box({side * 0.525f, 0.5f, end}, {0.05f, 0.42f, 0.05f}, 0);
    shape.Flat(Sail({0, 0.5f}, 0.24f), -0.014f);
    return RigidModel(std::string(world.name) + "/crate", std::move(shape));
}

/// Up onto a crate that stands behind it.
Model Ramp(const WorldPalette& world) {
    Shape shape = Facing();
    const float half = 0.56f, back = -RampLength;
    const Vector3 slope = Normalised(Vector3(0, RampLength, BoxHeight));
    shape.colour = world.boxTrim;
    shape.Quad({-half, 0, 0}, {half, 0, 0}, {half, BoxHeight, back}, {-half, BoxHeight, back});
    shape.colour = world.box;
    shape.Triangle({-half, 0, 0}, {-half, BoxHeight, back}, {-half, 0, back});
    shape.Triangle({half, 0, 0}, {half, 0, back}, {half, BoxHeight, back});
    for (int i = 0; i < 3; ++i) {
        const float from = 0.14f + 0.27f * i;
        const auto at = [&](float x, float along) {
            return Vector3(x, along * BoxHeight, along * back) + slope * 0.01f;
        };
        for (float side : {-1.0f, 1.0f}) {
            const Vector3 a = at(side * 0.36f, from), b = at(0, from + 0.13f), c = at(0, from + 0.25f),
                          d = at(side * 0.36f, from + 0.12f);
            if (side < 0)
                shape.Quad(a, b, c, d);
            else
                shape.Quad(d, c, b, a);
        }
    }
    return RigidModel(std::string(world.name) + "/ramp", std::move(shape));
}

}

std::vector<Model> TrackThings() {
    return {Coin(), LowBarrier(), HighBarrier(), Wall("wall_left", -1), Wall("wall_right", 1)};
}

std::vector<Model> TrackThings(const WorldPalette& world) { return {Crate(world), Ramp(world)}; }

Model MakePortal(const WorldPalette& beyond) {
    Shape shape = Facing();
    constexpr float radius = 1.1f, height = 1.24f, view = 1.06f;
    shape.colour = Paper;
    std::vector<Shape::Ring> rings;
    for (const auto& [size, depth] : {std::pair(-0.1f, 0.0f), std::pair(-0.04f, 0.09f), std::pair(0.06f, 0.09f),
                                      std::pair(0.11f, 0.0f), std::pair(0.0f, -0.1f)}) {
        Shape::Ring ring;
        for (Vector2 p : Oval({0, height}, Vector2(radius + size), 28)) ring.points.emplace_back(p, depth);
        rings.push_back(std::move(ring));
    }
    shape.Loft(rings);

    // What is seen: the sky, lighter towards the horizon, the sun, two peaks.
    constexpr int bands = 8;
    const auto halfAt = [&](float y) { return std::sqrt(std::max(0.0f, view * view - y * y)); };
    const size_t first = shape.vertices.size();
    for (int i = 0; i < bands; ++i) {
        const float low = -view * std::cos(Pi * i / bands), high = -view * std::cos(Pi * (i + 1) / bands);
        shape.Flat({{-halfAt(low), height + low},
                    {halfAt(low), height + low},
                    {halfAt(high), height + high},
                    {-halfAt(high), height + high}},
                   0);
    }
    for (size_t i = first; i < shape.vertices.size(); ++i)
        shape.vertices[i].colour = Unlit(
            Lerp(beyond.skyHorizon, beyond.skyTop, (shape.vertices[i].position.y - height + 0.3f) / (view + 0.3f)));
    shape.colour = Unlit(beyond.sun);
    shape.Flat(Oval({0.17f, height + 0.2f}, Vector2(0.36f), 18), Layer);
    const auto peak = [&](std::initializer_list<Vector2> line, Colour32 colour, int layer) { // down to the rim
        Outline outline;
        const float left = std::begin(line)->x, right = std::rbegin(line)->x;
        for (int i = 0; i <= 8; ++i) {
            const float x = left + (right - left) * i / 8;
            outline.emplace_back(x, height - halfAt(x));
        }
        for (auto point = std::rbegin(line); point != std::rend(line); ++point)
            outline.emplace_back(point->x, height + point->y);
        shape.colour = Unlit(colour);
        shape.Flat(outline, Layer * layer);
    };
    peak({{-0.3f, -0.55f}, {0.1f, -0.28f}, {0.48f, 0.12f}, {0.62f, -0.14f}, {0.98f, -0.38f}},
         Lerp(beyond.rock, beyond.skyHorizon, 0.35f), 2);
    peak({{-1.0f, -0.33f}, {-0.52f, 0.5f}, {-0.36f, 0.14f}, {-0.12f, -0.12f}, {0.3f, -0.6f}, {0.75f, -0.74f}},
         beyond.rock, 3);
    return RigidModel(std::string(beyond.name) + "/portal", std::move(shape));
}

}
