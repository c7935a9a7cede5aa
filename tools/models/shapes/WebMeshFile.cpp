/*
 * Packs a shape into a compact binary file, in the order counts, bounds, positions, normals,
 * colours and triangles, with positions held as shares of the bounds, so that a reader needs these
 * first.
 */
#include "shapes/WebMeshFile.h"

#include <bit>
#include <fstream>

namespace Models {

/// The game's x runs the other way than that of the models.
static Vector3 InGameSpace(Vector3 v) { return {-v.x, v.y, v.z}; }

void WriteWebMesh(const Shape& shape, const std::filesystem::path& path) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file.exceptions(std::ios::failbit | std::ios::badbit);
    // Low byte first, whatever the machine's own order.
    const auto put = [&](size_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) file.put(static_cast<char>(value >> (8 * i)));
    };
    // -1, 0 and 1 become 1, 128 and 255; colours, which arrive as 0 to 1, use the upper half
    // alone.
    const auto putShare = [&](float value) { put(static_cast<size_t>(std::lround(128 + value * 127)), 1); };

    constexpr size_t PositionsNormalsAndColours = 7;
    put(shape.vertices.size(), 2);
    put(shape.triangles.size() / 3, 2);
    put(PositionsNormalsAndColours, 1);

    // One reach serves all axes and both directions, so mirroring x can't leave the box. -reach
    // packs to 0 and reach to 65535.
    float reach = 0;
    for (const Shape::Vertex& vertex : shape.vertices)
        for (int axis = 0; axis < 3; ++axis) reach = std::max(reach, std::abs(vertex.position[axis]));
    for (int axis = 0; axis < 3; ++axis) {
        put(std::bit_cast<uint32_t>(-reach), 4);
        put(std::bit_cast<uint32_t>(reach), 4);
    }
    for (const Shape::Vertex& vertex : shape.vertices)
        for (int axis = 0; axis < 3; ++axis)
            put(static_cast<size_t>(std::lround((InGameSpace(vertex.position)[axis] / reach + 1) / 2 * 65535)), 2);
    for (const Shape::Vertex& vertex : shape.vertices)
        for (int axis = 0; axis < 3; ++axis) putShare(InGameSpace(vertex.normal)[axis]);
    for (const Shape::Vertex& vertex : shape.vertices)
        for (const float part : {vertex.colour.r, vertex.colour.g, vertex.colour.b, vertex.colour.a})
            putShare(part / 255);
    // Corners 0, 1, 2 are written as 0, 2, 1 to reverse the winding.
    for (size_t i = 0; i < shape.triangles.size(); i += 3)
        for (const size_t corner : {i, i + 2, i + 1}) put(shape.triangles[corner], 2); // clockwise
}

}
