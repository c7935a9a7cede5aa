#pragma once

#include <array>
#include <memory>
#include <span>
#include <vector>

#include "engine/maths/Maths.h"
#include "engine/objects/Asset.h"

namespace Engine {

struct BoneWeights {
    std::array<uint8_t, 4> bone{};
    std::array<float, 4> weight{};
};

/// Triangles from a file or from code. Change the lists, then call `Changed`; wrong ones are refused with an error.
class Mesh : public Asset {
public:
    Mesh();
    ~Mesh() override;

    std::vector<Vector3> positions;
    // Each of these is empty or has one for each position.
    std::vector<Vector3> normals;
    std::vector<Colour32> colours;
    std::vector<Vector2> uv, uv2;
    std::vector<BoneWeights> weights;
    std::vector<Matrix> bindPoses;                   // one for each bone
    std::vector<std::vector<uint32_t>> subMeshes{1}; // triangles, three indices each, clockwise as seen from the front

    /// Checks sizes and indices (throws ArgumentError, and the mesh shows what it showed before), works out the bounds
    /// and hands it to the next frame.
    void Changed();
    void Clear();
    /// One of its own with the same triangles, bones and bounds. The caller destroys it. Throws when the lists were
    /// dropped.
    std::unique_ptr<Mesh> Copy() const;
    void RecalculateBounds();
    void RecalculateNormals();
    void MarkDynamic() { dynamic = true; } // it changes often

    int VertexCount() const { return vertexCount; }
    int SubMeshCount() const { return static_cast<int>(parts.size()); }
    int IndexCount(int subMesh) const;
    const Bounds& GetBounds() const { return bounds; }
    void SetBounds(const Bounds& value) { bounds = value; }

    /// Many meshes, each with its matrix, as one sub-mesh.
    struct Piece {
        const Mesh* mesh;
        Matrix place;
        int subMesh = 0;
    };
    static std::unique_ptr<Mesh> Merge(std::span<const Piece> pieces);

    // For drawing only.
    struct Part {
        int first = 0, count = 0;
    }; // of the index buffer
    uint32_t Handle() const; // a vertex array; uploads what changed
    /// The triangles to draw, fewer where nobody would see it: `pixelsPerUnit` is how large the mesh stands on the
    /// screen. Those coarser forms are made when the mesh is uploaded.
    Part GetPart(int subMesh, float pixelsPerUnit) const;
    bool HasWeights() const { return hasWeights; }

private:
    struct Buffers;
    struct Packed; // as the graphics driver gets it
    void Check() const;
    void Pack() const;
    void AddCoarserForms() const;

    Bounds bounds;
    bool dynamic = false, hasWeights = false;
    int vertexCount = 0;
    std::vector<Part> parts;
    struct CoarserForm {
        int subMesh = 0;
        float error = 0; // how far its surface may lie from the true one, in units
        Part part;
    };
    mutable std::vector<CoarserForm> coarserForms; // of each sub-mesh the finest first
    mutable std::unique_ptr<Packed> packed;        // until the driver has it: the lists may change meanwhile
    mutable std::unique_ptr<Buffers> buffers;
};

}
