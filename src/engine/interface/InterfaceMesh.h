#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/drawing/Vertex.h"

namespace Engine {

/// Vertices of one graphic, in its rectangle's space: four for each quad, in the order of texts; or triangles.
class InterfaceMesh {
public:
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles; // empty: every four vertices are a quad

    void Clear() {
        vertices.clear();
        triangles.clear();
    }
    void AddQuad(Rect place, Rect uv, Colour colour);
    /// Top left, top right, bottom right, bottom left.
    void AddQuad(const std::array<Vertex, 4>& corners);
    void MakeTriangles(); // writes out the quads' triangles

    /// A plain box with round corners, and a plain piece of a ring with round ends: from one angle to the other,
    /// clockwise in degrees, 0 up. Their edges fade over the width of `edge`, a pixel.
    void AddRoundBox(Rect place, float round, float edge, Colour colour);
    void AddArc(Vector2 centre, float radius, float thickness, float from, float to, float edge, Colour colour);

private:
    /// Vertices of a closed line with its faded edge; gives back the first, the others follow in steps of two.
    uint32_t AddEdge(std::span<const Vector2> line, std::span<const Vector2> outwards, float edge, Colour colour);
};

}
