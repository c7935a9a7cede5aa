/*
 * Collects the vertices of interface shapes and, once needed, their triangles. While triangles is
 * empty, each four vertices stand for a quad; the first shape of another kind calls MakeTriangles,
 * and from then on quads add their indices too. Round shapes trace a closed outline for AddEdge,
 * which gives it a soft border, and then fill themselves with the inner vertices of that border.
 */
#include "engine/interface/InterfaceMesh.h"

#include <cmath>

namespace Engine {

void InterfaceMesh::AddQuad(Rect place, Rect uv, Colour colour) {
    const Colour32 tint = ToColour32(colour);
    const float right = place.x + place.width, top = place.y + place.height, uvRight = uv.x + uv.width,
                uvTop = uv.y + uv.height;
    AddQuad({Vertex{{place.x, top, 0}, tint, {uv.x, uvTop}, {0, 0}},
             Vertex{{right, top, 0}, tint, {uvRight, uvTop}, {0, 0}},
             Vertex{{right, place.y, 0}, tint, {uvRight, uv.y}, {0, 0}},
             Vertex{{place.x, place.y, 0}, tint, {uv.x, uv.y}, {0, 0}}});
}

void InterfaceMesh::AddQuad(const std::array<Vertex, 4>& corners) {
    const auto first = static_cast<uint32_t>(vertices.size());
    if (!triangles.empty())
        for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
    vertices.insert(vertices.end(), corners.begin(), corners.end());
}

void InterfaceMesh::MakeTriangles() {
    if (!triangles.empty()) return;
    // Relies on vertices coming in fours up to here: eight of them give 0 1 2, 0 2 3, 4 5 6 and 4
    // 6 7.
    for (uint32_t first = 0; first + 4 <= vertices.size(); first += 4)
        for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
}

constexpr int MostSteps = 28;

/// How many steps a quarter of a circle takes to look round.
static int StepsFor(float radius) { return Clamp(RoundToInt(std::sqrt(std::max(radius, 0.0f)) * 1.6f), 3, MostSteps); }

// The outline runs clockwise and is closed here, with an outward unit vector for each point. Inner
// and outer vertices alternate, and callers rely on that: inner vertex i is at the returned index
// plus 2 * i.
uint32_t InterfaceMesh::AddEdge(std::span<const Vector2> line, std::span<const Vector2> outwards, float edge,
                                Colour colour) {
    MakeTriangles();
    const auto first = static_cast<uint32_t>(vertices.size()), count = static_cast<uint32_t>(line.size());
    const Colour32 inside = ToColour32(colour), outside{inside.r, inside.g, inside.b, 0};
    for (uint32_t i = 0; i < count; ++i) {
        // The border lies half on each side: with an edge of 2 the colour is full 1 unit inside
        // the line and gone 1 unit outside.
        const Vector2 half = outwards[i] * (edge / 2);
        vertices.push_back({{line[i] - half, 0}, inside, {0, 0}, {0, 0}});
        vertices.push_back({{line[i] + half, 0}, outside, {0, 0}, {0, 0}});
        const uint32_t a = first + i * 2, b = first + (i + 1) % count * 2;
        triangles.insert(triangles.end(), {a, a + 1, b + 1, a, b + 1, b});
    }
    return first;
}

void InterfaceMesh::AddRoundBox(Rect place, float round, float edge, Colour colour) {
    std::array<Vector2, 4 * (MostSteps + 1)> line, outwards;
    round = Clamp(round, 0.0f, std::min(place.width, place.height) / 2);
    const int steps = StepsFor(round);
    size_t count = 0;
    for (int corner = 0; corner < 4; ++corner) { // clockwise from the upper right
        const bool right = corner < 2, up = corner == 0 || corner == 3;
        const Vector2 middle(right ? place.x + place.width - round : place.x + round,
                             up ? place.y + place.height - round : place.y + round);
        // Both ends of the quarter are included. With a radius of 0 the points of a corner
        // coincide, but their directions still turn, so the soft border goes round it.
        for (int i = 0; i <= steps; ++i) {
            const float turn =
                Pi / 2 * (static_cast<float>(corner) + static_cast<float>(i) / static_cast<float>(steps));
            outwards[count] = {std::sin(turn), std::cos(turn)};
            line[count] = middle + outwards[count] * round;
            ++count;
        }
    }
    const uint32_t first = AddEdge({line.data(), count}, {outwards.data(), count}, edge, colour);
    // The outline is convex, so a fan from its first inner vertex fills it.
    for (uint32_t i = 1; i + 1 < count; ++i)
        triangles.insert(triangles.end(), {first, first + i * 2, first + i * 2 + 2});
}

void InterfaceMesh::AddArc(Vector2 centre, float radius, float thickness, float from, float to, float edge,
                           Colour colour) {
    if (to < from) std::swap(from, to);
    constexpr size_t Longest = 4 * MostSteps, End = 6;
    std::array<Vector2, 2 * (Longest + 1 + End)> line, outwards;
    // A quarter with a radius of 25 takes 8 steps. The limit is a full circle at its finest, 4 *
    // 28 = 112, which is what the arrays have room for.
    const auto steps =
        static_cast<size_t>(Clamp(CeilToInt((to - from) / 90 * static_cast<float>(StepsFor(radius))), 1, int(Longest)));
    size_t count = 0;
    auto add = [&](Vector2 middle, float turn) {
        outwards[count] = {std::sin(turn), std::cos(turn)};
        line[count] = middle + outwards[count] * (thickness / 2);
        ++count;
    };
    auto half = [&](float start, float end, float side) { // one side, then the round end
        for (size_t i = 0; i <= steps; ++i) {
            const float turn = LerpUnclamped(start, end, static_cast<float>(i) / static_cast<float>(steps)) * ToRadians;
            add(centre + Vector2(std::sin(turn), std::cos(turn)) * radius, side > 0 ? turn : turn + Pi);
        }
        const float turn = end * ToRadians;
        // Leaves out both ends of the half circle, since those points belong to the two sides.
        for (size_t i = 1; i <= End; ++i)
            add(centre + Vector2(std::sin(turn), std::cos(turn)) * radius,
                (side > 0 ? turn : turn + Pi) + Pi * static_cast<float>(i) / (End + 1));
    };
    half(from, to, 1);
    half(to, from, -1);
    const uint32_t first = AddEdge({line.data(), count}, {outwards.data(), count}, edge, colour);
    // The remainder lets the second round end close on outer point 0: with 3 steps there are 20
    // points, and 13 + 7 becomes 0.
    const auto at = [&](size_t i) { return first + static_cast<uint32_t>(i % count) * 2; };
    const size_t back = steps + 1 + End; // where the other side begins
    for (size_t i = 0; i < steps; ++i)   // outer i lies across from inner steps - i
        triangles.insert(triangles.end(), {at(i), at(i + 1), at(back + steps - i - 1), at(i), at(back + steps - i - 1),
                                           at(back + steps - i)});
    for (size_t end : {steps, back + steps})
        for (size_t i = 1; i <= End; ++i) triangles.insert(triangles.end(), {at(end), at(end + i), at(end + i + 1)});
}

}
