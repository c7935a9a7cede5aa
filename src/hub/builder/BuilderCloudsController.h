#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Material;
class MeshRenderer;
}

namespace Brenvik::Velmora {

struct BuilderPerformanceSettings;

/// A set of clouds: those on the horizon, before the first island, behind the last, or over a locked one.
class BuilderCloudsController : public Engine::Component {
public:
    using Renderers = Engine::List<Engine::Ref<Engine::MeshRenderer>>;

    Renderers cloudsRenderers;
    Renderers cloudsMeshFilters;            // those that get their meshes only when they are needed
    Engine::List<std::string> cloudsMeshes; // their paths, in the same order
    Engine::Ref<Engine::Material> lod0Material;
    Engine::Ref<Engine::Material> lod1Material;

    /// Gives all renderers the material that suits the device.
    void SetBuilderPerformanceSettings(const BuilderPerformanceSettings& settings);
    Engine::Material* UsedMaterial() const { return usedMaterial; }
    void SetVisible(bool visible);
    /// Takes one reference to each mesh from the resource cache.
    void LoadAndShowCloudsMeshes();
    const Renderers& GetCloudsMeshFilters() const { return cloudsMeshFilters; }

    // For tools that prepare a world's template.
    void SetRenderers(const Renderers& renderers);
    void SetMeshFilters(const std::string& worldName, const Renderers& filters);
    void SetMaterials(Engine::Material* lod0, Engine::Material* lod1);

    static void Register();

private:
    Engine::Ref<Engine::Material> usedMaterial;
};

}
