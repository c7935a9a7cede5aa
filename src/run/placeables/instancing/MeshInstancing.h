#pragma once

#include "engine/drawing/ShaderValues.h"
#include "engine/objects/Component.h"

namespace Engine {
class Camera;
class DrawList;
class Material;
class Mesh;
}

namespace Brenvik::Velmora {

class MeshInstancingRenderer;

/// Draws the objects that have a `MeshInstancingRenderer`: those of one mesh and material in batches, the nearest
/// first. Its lists grow to what the busiest frame needs and keep that memory.
class MeshInstancing : public Engine::Component {
public:
    /// Shader vectors for each instance: the upper three rows of its matrix.
    static constexpr int PerInstanceDataCount = 3;

    /// One draw call. Copies of the mesh that it has no instance for get vectors of zero, and collapse.
    struct Batch {
        Engine::Ref<Engine::Mesh> mesh;
        Engine::Ref<Engine::Material> material;
        int layer = 0;
        Engine::ShaderValues values;
    };

    /// Without one, every camera that sees an object's layer draws it.
    Engine::Ref<Engine::Camera> targetCamera;

    /// None before `OnAwake` and after its end.
    static MeshInstancing* Instance() { return instance; }

    void OnAwake();
    /// Packs the batches that this frame draws.
    void OnLateUpdate();
    std::span<const Batch> Batches() const { return {batches.data(), batchCount}; }

    /// One without a mesh or a material is ignored.
    void AddRenderer(MeshInstancingRenderer* renderer);
    void RemoveRenderer(MeshInstancingRenderer* renderer);

    static void Register();

private:
    /// An empty one is free for another mesh and material.
    struct Group {
        Engine::Ref<Engine::Mesh> mesh;
        Engine::Ref<Engine::Material> material;
        std::vector<MeshInstancingRenderer*> renderers;
    };

    void Flush(const MeshInstancingRenderer& last);
    void Draw(Engine::DrawList& list);

    static Engine::Ref<MeshInstancing> instance;
    std::vector<Group> groups;
    std::vector<Engine::Vector4> instanceData; // of the batch that is being filled
    std::vector<Batch> batches;
    size_t batchCount = 0;
};

}
