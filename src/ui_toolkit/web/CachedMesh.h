#pragma once

#include "ui_toolkit/web/CachedObject.h"

namespace Engine {
class Mesh;
}

namespace Brenvik {

/// A mesh from the network, in the format that `MeshSerializer` reads.
class CachedMesh : public CachedObject {
public:
    CachedMesh(std::string address, const std::string& folder);
    ~CachedMesh() override;

    /// The mesh, which is unpacked on first use and then stays, since renderers don't hold what they show. None while
    /// it isn't ready.
    Engine::Mesh* GetMesh();

private:
    std::unique_ptr<Engine::Mesh> mesh;
};

}
