#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Clip.h"
#include "engine/drawing/Mesh.h"

namespace Engine {

/// What a model file says, checked, in our space and as plain data: any thread reads it, and the main thread makes the
/// model from it.
struct ModelPlan {
    static constexpr int None = -1;

    struct Node {
        std::string name;
        Vector3 position{0};
        Rotation rotation = NoRotation;
        Vector3 scale{1};
        bool isInScene = false; // the others are left out
        int parent = None;      // none for those that stand in the root
        int mesh = None;
        bool hasSkin = false;
        std::vector<int> bones; // of the skin
        std::vector<Matrix> bindPoses;
    };
    struct Triangles { // the lists of a `Mesh`
        std::string name;
        std::vector<Vector3> positions, normals;
        std::vector<Colour32> colours;
        std::vector<Vector2> uv, uv2;
        std::vector<BoneWeights> weights;
        std::vector<std::vector<uint32_t>> subMeshes;
    };
    struct Movement { // of a `Clip`
        std::string name;
        bool loops = false;
        float length = 0;
        List<Clip::Track> tracks;
        List<Clip::Event> events;
    };

    std::vector<Node> nodes;
    std::vector<int> order; // of the nodes in the scene: parents first
    std::vector<Triangles> meshes;
    std::vector<Movement> clips;

    /// Throws ContentError that names the file for anything that isn't a sound model.
    static ModelPlan Read(const std::vector<uint8_t>& file, std::string_view name);
};

}
