/*
 * Gathers the renderers that share a mesh and a material into groups, packs their matrices into
 * batches late in each frame, and adds those batches to the draw list of each camera that may see
 * them. `OnLateUpdate` rebuilds the batches from scratch, so they hold until it runs again.
 */
#include "run/placeables/instancing/MeshInstancing.h"

#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"
#include "run/placeables/instancing/MeshInstancingRenderer.h"

namespace Brenvik::Velmora {

using namespace Engine;

Ref<MeshInstancing> MeshInstancing::instance;

void MeshInstancing::OnAwake() {
    instance = this;
    DrawList::OnCollect().AddOnce(this, &MeshInstancing::Draw);
}

void MeshInstancing::AddRenderer(MeshInstancingRenderer* renderer) {
    if (!renderer || !renderer->sharedMesh || !renderer->sharedMaterial) return;
    auto group = std::ranges::find_if(groups, [&](const Group& known) {
        return known.mesh == renderer->sharedMesh && known.material == renderer->sharedMaterial;
    });
    // A group that has lost all its renderers is taken over before the list grows, hence the mesh
    // and material are set again below.
    if (group == groups.end())
        group = std::ranges::find_if(groups, [](const Group& known) { return known.renderers.empty(); });
    if (group == groups.end()) group = groups.emplace(groups.end());
    group->mesh = renderer->sharedMesh;
    group->material = renderer->sharedMaterial;
    group->renderers.push_back(renderer);
}

void MeshInstancing::RemoveRenderer(MeshInstancingRenderer* renderer) {
    for (Group& group : groups) std::erase(group.renderers, renderer);
}

void MeshInstancing::OnLateUpdate() {
    batchCount = 0;
    for (Group& group : groups) {
        std::ranges::sort(group.renderers, std::less(),
                          [](const MeshInstancingRenderer* renderer) { return renderer->GetTransform().Position().z; });
        for (const MeshInstancingRenderer* renderer : group.renderers) {
            // glm stores columns, so the transpose makes the first three rows readable as vectors;
            // the fourth is 0, 0, 0, 1 for an affine matrix and isn't sent.
            const Matrix rows = glm::transpose(renderer->GetTransform().LocalToWorld());
            instanceData.insert(instanceData.end(), {rows[0], rows[1], rows[2]});
            // With an `instanceCount` of 100, 250 renderers give batches of 100, 100 and 50. The
            // last renderer flushes too, or its leftovers would mix into the next group.
            const bool full = std::ssize(instanceData) >= renderer->instanceCount * PerInstanceDataCount;
            if (full || renderer == group.renderers.back()) Flush(*renderer);
        }
    }
}

void MeshInstancing::Flush(const MeshInstancingRenderer& last) {
    static const ValueId InstanceDataId("_InstanceData");
    while (std::ssize(instanceData) < last.instanceCount * PerInstanceDataCount) instanceData.emplace_back(0.0f);
    if (batchCount == batches.size()) batches.emplace_back();
    Batch& batch = batches[batchCount++];
    batch.mesh = last.sharedMesh;
    batch.material = last.sharedMaterial;
    batch.layer = last.GetObject().layer;
    batch.values.SetVectors(InstanceDataId, instanceData);
    instanceData.clear();
}

void MeshInstancing::Draw(DrawList& list) {
    const Camera* camera = list.GetCamera();
    if (!camera || (targetCamera && camera != targetCamera.Get())) return;
    // The instances bring their own matrices in the batch's values, so the mesh itself is added
    // with the identity.
    for (const Batch& batch : Batches())
        if (batch.mesh && batch.material && (static_cast<uint32_t>(camera->layers) >> batch.layer & 1))
            list.AddMesh(*batch.mesh, 0, *batch.material, &batch.values, Matrix(1.0f));
}

void MeshInstancing::Register() {
    Class<MeshInstancing, Component>("MeshInstancing").Field("targetCamera", &MeshInstancing::targetCamera);
}

}
