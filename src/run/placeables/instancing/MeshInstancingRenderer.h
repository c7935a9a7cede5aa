#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Material;
class Mesh;
}

namespace Brenvik::Velmora {

/// Has its object drawn by `MeshInstancing`, in batches with all that share its mesh and material.
/// Enabling it throws if there is no `MeshInstancing` yet.
class MeshInstancingRenderer : public Engine::Component {
public:
    /// It holds `instanceCount` copies of the shape, each with its number as the second texture coordinate's x.
    Engine::Ref<Engine::Mesh> sharedMesh;
    /// A change doesn't move an enabled renderer to another group.
    Engine::Ref<Engine::Material> sharedMaterial;
    int instanceCount = 1;
    bool disableOnLowPerformance = false;

    void WhenEnabled() override;
    void WhenDisabled() override;

    static void Register();
};

}
