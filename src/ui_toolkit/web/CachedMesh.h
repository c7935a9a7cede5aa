#pragma once

#include "engine/drawing/Mesh.h"
#include "ui_toolkit/web/CachedAsset.h"

namespace Brenvik {

/// A mesh from the network, in the format that `MeshSerializer` reads.
class CachedMesh : public CachedAsset<CachedMesh> {
public:
    using CachedAsset::CachedAsset;

    Engine::Ref<Engine::Mesh> mesh; // none until it is ready

    /// Looks at the running request, and tells the listeners if it has ended.
    DownloadStatus IsMeshDownloaded();
    /// Makes the mesh from `bytes`. Returns false if they are no mesh file.
    bool LoadMeshFromBytes();
    bool HasAsset() const { return static_cast<bool>(mesh); }
};

}
