#include "engine/interface/InterfaceMesh.h"

namespace Engine {

void InterfaceMesh::AddQuad(Rect place, Rect uv, Colour colour) {
    const Colour32 tint = ToColour32(colour);
    const float right = place.x + place.width, top = place.y + place.height, uvRight = uv.x + uv.width, uvTop = uv.y + uv.height;
    AddQuad({Vertex{{place.x, top, 0}, tint, {uv.x, uvTop}, {0, 0}}, Vertex{{right, top, 0}, tint, {uvRight, uvTop}, {0, 0}},
             Vertex{{right, place.y, 0}, tint, {uvRight, uv.y}, {0, 0}}, Vertex{{place.x, place.y, 0}, tint, {uv.x, uv.y}, {0, 0}}});
}

void InterfaceMesh::AddQuad(const std::array<Vertex, 4>& corners) {
    const auto first = static_cast<uint32_t>(vertices.size());
    if (!triangles.empty())
        for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
    vertices.insert(vertices.end(), corners.begin(), corners.end());
}

void InterfaceMesh::MakeTriangles() {
    if (!triangles.empty()) return;
    for (uint32_t first = 0; first + 4 <= vertices.size(); first += 4)
        for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
}

}
