/*
 * Turns the bytes of a downloaded mesh into an engine mesh. A small cursor class takes numbers off
 * the front of the buffer, and ReadMesh calls it in the order of the file, from the header to the
 * triangles. Each read moves the cursor on, so the order of the calls is the format itself. A
 * check that fails throws before the target mesh is touched.
 */
#include "ui_toolkit/web/MeshSerializer.h"

#include <bit>

#include "engine/drawing/Mesh.h"

namespace Brenvik {

using namespace Engine;

namespace {

constexpr size_t MeshHeaderSize = 5, MostMeshElements = 64000;
enum MeshFormat : uint8_t { WithPositions = 1, WithNormals = 2, WithColours = 4, WithUv = 8, WithEverything = 15 };

// Holds only a view, so the bytes must outlive the reader.
class MeshFileReader {
public:
    explicit MeshFileReader(std::span<const uint8_t> bytes) : rest(bytes) {}

    /// Counts come from outside, so no memory is taken for them before this has passed.
    void Require(size_t count) const {
        if (rest.size() < count) throw FormatError("The mesh data ends too early");
    }
    // Takes at most four bytes, the lowest first: 0x34 and then 0x12 give 0x1234.
    uint32_t Unsigned(size_t size) {
        Require(size);
        uint32_t value = 0;
        for (size_t i = 0; i < size; ++i) value |= uint32_t{rest[i]} << (8 * i);
        rest = rest.subspan(size);
        return value;
    }
    float Bound() {
        const float value = std::bit_cast<float>(Unsigned(4));
        if (!std::isfinite(value)) throw FormatError("Invalid bounds in the mesh data!");
        return value;
    }

    template <class Vector> std::vector<Vector> ReadArray16Bit(size_t count) {
        // This is also how an absent uv part is passed over: reading bounds here would eat into
        // the triangles.
        if (count == 0) return {};
        Vector least(0), most(0);
        for (int axis = 0; axis < Vector::length(); ++axis) {
            least[axis] = Bound();
            most[axis] = Bound();
            // Two finite bounds can still lie too far apart for a float: -3e38 and 3e38 differ by
            // infinity.
            if (!std::isfinite(most[axis] - least[axis])) throw FormatError("Invalid bounds in the mesh data!");
        }
        Require(count * Vector::length() * 2);
        std::vector<Vector> values(count);
        // Step 0 gives the least value and 65535 the most. Between 0 and 10, step 13107 is a fifth
        // of the way and gives 2.
        for (Vector& value : values)
            for (int axis = 0; axis < Vector::length(); ++axis)
                value[axis] = std::lerp(least[axis], most[axis], static_cast<float>(Unsigned(2)) / 65535);
        return values;
    }

    template <class Vector> std::vector<Vector> ReadArrayBytes(size_t count) {
        Require(count * Vector::length());
        std::vector<Vector> values(count);
        // Byte 64 gives -64/127, about -0.504, and byte 0 about -1.008, so results can lie a
        // little below -1.
        for (Vector& value : values)
            for (int axis = 0; axis < Vector::length(); ++axis)
                value[axis] = (static_cast<float>(Unsigned(1)) - 128) / 127;
        return values;
    }

    std::vector<uint32_t> ReadTriangles(size_t count, size_t vertexCount) {
        Require(count * 6);
        std::vector<uint32_t> indices(count * 3);
        for (uint32_t& index : indices) {
            index = Unsigned(2);
            // With 3 vertices, index 2 passes and 3 throws. Without vertices, any triangle throws.
            if (index >= vertexCount) throw FormatError("Invalid triangle index in the mesh data!");
        }
        return indices;
    }

private:
    std::span<const uint8_t> rest;
};

}

std::unique_ptr<Mesh> MeshSerializer::ReadMesh(std::span<const uint8_t> bytes) {
    auto mesh = std::make_unique<Mesh>();
    ReadMesh(bytes, mesh.get());
    return mesh;
}

void MeshSerializer::ReadMesh(std::span<const uint8_t> bytes, Mesh* mesh) {
    if (!mesh) throw ArgumentError("Mesh passed is null, maybe you wanted to use the method with return signature?");
    if (bytes.size() < MeshHeaderSize) throw FormatError("Invalid mesh file!");
    MeshFileReader reader(bytes);
    const size_t vertexCount = reader.Unsigned(2);
    const size_t triangleCount = reader.Unsigned(2);
    const uint32_t format = reader.Unsigned(1);
    if (vertexCount > MostMeshElements) throw FormatError("Invalid vertex count in the mesh data!");
    if (triangleCount > MostMeshElements) throw FormatError("Invalid triangle count in the mesh data!");
    // A value above 15 has a flag that the reads below know nothing of. 5, for instance, is
    // positions with colours.
    if (format > WithEverything || !(format & WithPositions))
        throw FormatError("Invalid vertex format in the mesh data!");

    auto positions = reader.ReadArray16Bit<Vector3>(vertexCount);
    // A part whose flag is off is read with a count of 0, which takes no bytes and gives an empty
    // array.
    auto normals = reader.ReadArrayBytes<Vector3>(format & WithNormals ? vertexCount : 0);
    const auto colours = reader.ReadArrayBytes<Vector4>(format & WithColours ? vertexCount : 0);
    auto uv = reader.ReadArray16Bit<Vector2>(format & WithUv ? vertexCount : 0);
    auto triangles = reader.ReadTriangles(triangleCount, vertexCount);

    // Whatever can reject the file has run by now, so the old contents can go.
    mesh->Clear();
    mesh->positions = std::move(positions);
    mesh->normals = std::move(normals);
    for (Vector4 colour : colours) mesh->colours.push_back(ToColour32({colour.x, colour.y, colour.z, colour.w}));
    mesh->uv = std::move(uv);
    mesh->subMeshes[0] = std::move(triangles);
    mesh->Changed();
}

}
