/*
 * Gives a set of clouds one of two materials, shows or hides it, and fills its mesh filters from
 * stored paths on demand. SetMeshFilters appends a filter and its path together, and
 * LoadAndShowCloudsMeshes relies on the two lists having the same order. The materials must be set
 * before the performance settings are applied, since the choice is made only then.
 */
#include "hub/builder/BuilderCloudsController.h"

#include "core/util/ResourcesCache.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "hub/builder/world/BuilderPerformanceSettings.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderCloudsController::SetBuilderPerformanceSettings(const BuilderPerformanceSettings& settings) {
    usedMaterial = settings.transparentMaterialForClouds ? lod0Material : lod1Material;
    // Renderers that are added later keep their own material until this method runs again.
    for (const auto& renderer : cloudsRenderers) renderer->SetSharedMaterial(usedMaterial);
}

void BuilderCloudsController::SetVisible(bool visible) {
    for (const auto& renderer : cloudsRenderers) renderer->SetShown(visible);
}

void BuilderCloudsController::LoadAndShowCloudsMeshes() {
    for (int i = 0; i < cloudsMeshFilters.Count(); ++i)
        if (const auto* loaded = ResourcesCache<Mesh>::Load(cloudsMeshes[i]))
            cloudsMeshFilters[i]->mesh = loaded->ref.Get();
}

void BuilderCloudsController::SetRenderers(const Renderers& renderers) {
    cloudsRenderers.insert(cloudsRenderers.end(), renderers.begin(), renderers.end());
}

void BuilderCloudsController::SetMeshFilters(const std::string& worldName, const Renderers& filters) {
    for (const auto& filter : filters) {
        cloudsMeshFilters.push_back(filter);
        // In the world "World_2", a filter named "Cloud" gets the path "World_2/Cloud".
        cloudsMeshes.push_back(worldName + "/" + filter->Name());
    }
}

void BuilderCloudsController::SetMaterials(Material* lod0, Material* lod1) {
    lod0Material = lod0;
    lod1Material = lod1;
}

void BuilderCloudsController::Register() {
    using This = BuilderCloudsController;
    Class<This, Component>("BuilderCloudsController")
        .Field("CloudsRenderers", &This::cloudsRenderers)
        .Field("CloudsMeshFilters", &This::cloudsMeshFilters)
        .Field("CloudsMeshes", &This::cloudsMeshes)
        .Field("LOD0Material", &This::lod0Material)
        .Field("LOD1Material", &This::lod1Material);
}

}
