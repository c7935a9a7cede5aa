#pragma once

#include "engine/drawing/MeshRenderer.h"

namespace Brenvik {

class CachedMesh;

/// Shows the mesh of an address with a mesh renderer: one of the content pack, or a downloaded one as soon as it is
/// there.
class WebMeshLoader : public Engine::Component {
public:
    Engine::Ref<Engine::MeshRenderer> meshFilter;
    Engine::Ref<Engine::Mesh> defaultMesh; // shown until then; optional

    void Load(const std::string& address);

    void EachFrame() override;

    static void Register();

private:
    std::shared_ptr<CachedMesh> awaited;
};

}
