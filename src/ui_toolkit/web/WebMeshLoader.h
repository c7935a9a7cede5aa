#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "ui_toolkit/web/WebAssetLoader.h"

namespace Brenvik {

/// Shows the mesh of an address with a mesh renderer.
class WebMeshLoader : public WebAssetLoader {
public:
    Engine::Ref<Engine::MeshRenderer> meshFilter;
    Engine::Ref<Engine::Mesh> defaultMesh; // optional

    void Show(const CachedObject& entry) override;

    static void Register();

protected:
    WebCache& Cache() const override;
    bool ShowLocal(const std::string& path) override;
    void ShowDefault() override;
};

}
