#pragma once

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
    ~Mesh() override;

    std::vector<Vector3> positions;
    std::vector<Vector3> normals;
    std::vector<Colour32> colours;
    std::vector<Vector2> uv, uv2;
    std::vector<BoneWeights> weights;
    std::vector<Matrix> bindPoses;
    std::vector<std::vector<uint32_t>> subMeshes{1}; // triangles, three indices each, clockwise as seen from the front

    /// Checks sizes and indices (throws ArgumentError) and hands it to the next frame.
    void Changed();
    void Clear();
    void RecalculateBounds();
    void RecalculateNormals();
    void MarkDynamic() { dynamic = true; }   // it changes often
    void Upload(bool dropCopy);              // the lists are empty afterwards if the copy is dropped

    int VertexCount() const;
    int IndexCount(int subMesh) const;
    const Bounds& GetBounds() const { return bounds; }
    void SetBounds(const Bounds& value) { bounds = value; }

    /// Many meshes, each with its place, as one sub-mesh.
    struct Piece {
        const Mesh* mesh;
        Matrix place;
        int subMesh = 0;
    };
    static std::unique_ptr<Mesh> Merge(std::span<const Piece> pieces);

private:
    friend class GraphicsDevice;
    Bounds bounds;
    bool dynamic = false, copyDropped = false;
    int vertexCount = 0;
    std::vector<int> indexCounts;
    struct Buffers;
    std::shared_ptr<Buffers> buffers;
};

}
