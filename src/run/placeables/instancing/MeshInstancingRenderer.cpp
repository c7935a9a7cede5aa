/*
 * Signs its object up with the `MeshInstancing` while it is enabled, so that it is drawn in
 * batches with others of its mesh and material.
 */
#include "run/placeables/instancing/MeshInstancingRenderer.h"

#include "core/util/Assert.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/registry/Class.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MeshInstancingRenderer::WhenEnabled() {
    if (disableOnLowPerformance && IsLowQualityDevice()) return;
    // The `MeshInstancing` has to be awake before this is enabled.
    Assert::IsTrue(MeshInstancing::Instance() != nullptr, " MeshInstancing instance is null");
    MeshInstancing::Instance()->AddRenderer(this);
}

void MeshInstancingRenderer::WhenDisabled() {
    // The instance may be gone already, and removing a renderer that was never added, as on a low
    // quality device, changes nothing.
    if (MeshInstancing* instancing = MeshInstancing::Instance()) instancing->RemoveRenderer(this);
}

void MeshInstancingRenderer::Register() {
    Class<MeshInstancingRenderer, Component>("MeshInstancingRenderer")
        .Field("sharedMesh", &MeshInstancingRenderer::sharedMesh)
        .Field("sharedMaterial", &MeshInstancingRenderer::sharedMaterial)
        .Field("instanceCount", &MeshInstancingRenderer::instanceCount)
        .Field("disableOnLowPerformance", &MeshInstancingRenderer::disableOnLowPerformance);
}

}
