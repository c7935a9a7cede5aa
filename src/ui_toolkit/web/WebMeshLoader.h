#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "ui_toolkit/web/CachedMesh.h"

namespace Brenvik {

/// Shows a downloaded mesh, or one of the content pack, with a mesh renderer.
class WebMeshLoader : public WebAssetLoader<CachedMesh> {
public:
    Engine::Ref<Engine::MeshRenderer> meshFilter;
    Engine::Ref<Engine::Mesh> defaultMesh; // optional

    void Load(const std::string& address, Downloaded onDownloaded = {}, Failed onError = {}) override;
    bool LoadObject(Downloaded onDownloaded, Failed onError) override;
    void Receive(const CachedMesh& entry) override { SetMesh(entry.mesh); }

    void SetMesh(Engine::Mesh* mesh);
    void SetDefaultMesh();

    static void Register();
};

}
