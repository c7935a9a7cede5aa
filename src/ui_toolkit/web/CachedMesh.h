#pragma once

#include "ui_toolkit/web/CachedObject.h"

namespace Engine {
class Mesh;
}

namespace Brenvik {

/// A mesh from the network, in the format that `MeshSerializer` reads.
class CachedMesh : public CachedObject {
public:
    CachedMesh(const std::string& cacheFolder, std::string address) : CachedObject(cacheFolder, std::move(address)) {}

    /// None while it isn't ready. It is never destroyed, since renderers show it without holding it.
    Engine::Mesh* GetMesh() const { return mesh; }

protected:
    bool LoadFromBytes() override;

private:
    Engine::Mesh* mesh = nullptr;
};

}
