#pragma once

#include <cstdint>
#include <memory>
#include <span>

namespace Engine {
class Mesh;
}

/// Reads the compact files in which meshes are downloaded. All numbers are little-endian, and nothing is aligned:
///
///     header     vertex count and triangle count (16 bits each, 64000 at most), then a byte of flags
///     positions  flag 1, always set: least and most x, y and z as floats,
///                then for each vertex three 16-bit steps between them
///     normals    flag 2: three bytes for each vertex, where 128 is 0 and 255 is 1
///     colours    flag 4: four such bytes for each vertex
///     uv         flag 8: like the positions, with two axes
///     triangles  three 16-bit indices each
///
/// A file without vertices has no bounds. Bytes after the triangles are ignored.
namespace Brenvik::MeshSerializer {

/// Throws FormatError for a malformed file.
std::unique_ptr<Engine::Mesh> ReadMesh(std::span<const uint8_t> bytes);
/// Fills the given mesh, which stays as it was if the file is malformed.
void ReadMesh(std::span<const uint8_t> bytes, Engine::Mesh* mesh);

}
