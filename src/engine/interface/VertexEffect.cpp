/*
 * Reworks a built mesh in place: shadow and outline put moved, tinted copies under it, and the
 * gradient multiplies its colours by height. Shadow and Outline differ only in the moves they pass
 * to AddCopies.
 */
#include "engine/interface/VertexEffect.h"

#include "engine/interface/Graphic.h"

namespace Engine {

void VertexEffect::MarkVertices() {
    for (Graphic* graphic : GetObject().GetComponents<Graphic>()) graphic->MarkVertices();
}

void Shadow::SetColour(Colour value) {
    if (value == colour) return;
    colour = value;
    MarkVertices();
}

void Shadow::AddCopies(InterfaceMesh& mesh, std::span<const Vector2> moves) const {
    const size_t vertices = mesh.vertices.size(), triangles = mesh.triangles.size();
    // With 4 vertices, 6 indices and the 4 moves of an outline this makes 20 and 30; copies fill
    // vertices 0 to 15, the original 16 to 19.
    mesh.vertices.resize(vertices * (moves.size() + 1));
    mesh.triangles.resize(triangles * (moves.size() + 1));
    // The original goes on top, behind all copies.
    std::copy_n(mesh.vertices.begin(), vertices, mesh.vertices.end() - static_cast<ptrdiff_t>(vertices));
    const Colour32 tint = ToColour32(colour);
    for (size_t copy = 0; copy < moves.size(); ++copy)
        for (size_t i = 0; i < vertices; ++i) {
            // Reads from the original at the end, as the first copy overwrites the place where it
            // stood.
            Vertex vertex = mesh.vertices[mesh.vertices.size() - vertices + i];
            vertex.position += Vector3(moves[copy], 0);
            const uint8_t alpha = vertex.colour.a;
            vertex.colour = tint;
            // A tint alpha of 128 over a vertex alpha of 128 gives 64.
            if (useGraphicAlpha) vertex.colour.a = static_cast<uint8_t>(tint.a * alpha / 255);
            mesh.vertices[copy * vertices + i] = vertex;
        }
    // Must run upwards: each block of indices is the one before it plus the vertex count, so the
    // last block draws the original.
    for (size_t i = triangles; i < mesh.triangles.size(); ++i)
        mesh.triangles[i] = mesh.triangles[i - triangles] + static_cast<uint32_t>(vertices);
}

void Shadow::Change(InterfaceMesh& mesh) { AddCopies(mesh, {&distance, 1}); }

void Outline::Change(InterfaceMesh& mesh) {
    const float x = distance.x, y = distance.y;
    AddCopies(mesh, std::array<Vector2, 4>{Vector2(x, y), Vector2(x, -y), Vector2(-x, y), Vector2(-x, -y)});
}

void VerticalGradient::Change(InterfaceMesh& mesh) {
    float least = 1e9f, most = -1e9f;
    for (const Vertex& vertex : mesh.vertices) {
        least = std::min(least, vertex.position.y);
        most = std::max(most, vertex.position.y);
    }
    // An empty mesh ends here too, and a flat one would divide by zero.
    if (most <= least) return;
    for (Vertex& vertex : mesh.vertices) {
        const Colour at = LerpUnclamped(bottom, top, (vertex.position.y - least) / (most - least));
        vertex.colour = ToColour32(ToColour(vertex.colour) * at);
    }
}

}
