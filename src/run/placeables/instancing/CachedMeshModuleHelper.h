#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Mesh;
}

namespace Brenvik::Velmora {

/// Shows a downloaded mesh, which comes without normals, on its object's mesh renderer.
class CachedMeshModuleHelper : public Engine::Component {
public:
    /// Does nothing if the object has no mesh renderer.
    void SetMesh(Engine::Mesh* mesh);

    static void Register();
};

}
