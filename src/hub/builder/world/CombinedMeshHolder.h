#pragma once

#include "engine/drawing/MeshRenderer.h"

namespace Brenvik::Velmora {

/// One of the small meshes that an attraction is made of. Its renderer has the mesh only while it is animated.
struct MeshFilterRendererPair {
    Engine::MeshRenderer* renderer;
    const std::string* meshPath;
};

/// Draws many small meshes of one material as one, which it owns.
class CombinedMeshHolder : public Engine::MeshRenderer {
public:
    /// Below the parent, at its origin.
    static CombinedMeshHolder& Create(Engine::Transform& parent, Engine::Material& material);

    /// Merges the sources as they stand now, in place of what it held. Each one's mesh is loaded only for this.
    void Combine(std::span<const MeshFilterRendererPair> sources);
    void Hold(std::unique_ptr<Engine::Mesh> merged);

private:
    std::unique_ptr<Engine::Mesh> held;
};

}
