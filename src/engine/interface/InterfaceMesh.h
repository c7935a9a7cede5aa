#pragma once

#include <array>
#include <vector>

#include "engine/drawing/Vertex.h"

namespace Engine {

/// Vertices of one graphic, in its rectangle's space: four for each quad, in the order of texts; or triangles.
class InterfaceMesh {
public:
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles; // empty: every four vertices are a quad

    void Clear() { vertices.clear(), triangles.clear(); }
    void AddQuad(Rect place, Rect uv, Colour colour);
    /// Top left, top right, bottom right, bottom left.
    void AddQuad(const std::array<Vertex, 4>& corners);
    void MakeTriangles();            // writes out the quads' triangles
};

}
