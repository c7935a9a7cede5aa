/*
 * Loads the small meshes, merges them in the holder's own space and lets them go again, so that
 * just the merged mesh stays owned here.
 */
#include "hub/builder/world/CombinedMeshHolder.h"

#include "core/util/ResourcesCache.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace Brenvik::Velmora {

using namespace Engine;

CombinedMeshHolder& CombinedMeshHolder::Create(Transform& parent, Material& material) {
    auto& holder = SceneObject::Create(material.Name(), &parent).AddComponent<CombinedMeshHolder>();
    holder.SetSharedMaterial(&material);
    return holder;
}

void CombinedMeshHolder::Combine(std::span<const MeshFilterRendererPair> sources) {
    // Taken once, so the holder must already be in its place when the sources are merged.
    const Matrix worldToLocal = GetTransform().WorldToLocal();
    std::vector<Mesh::Piece> pieces;
    for (const MeshFilterRendererPair& source : sources)
        if (const auto* loaded = ResourcesCache<Mesh>::Load(*source.meshPath))
            pieces.push_back({loaded->ref, worldToLocal * source.renderer->GetTransform().LocalToWorld()});
    Hold(Mesh::Merge(pieces));
    for (const Mesh::Piece& piece : pieces) ResourcesCache<Mesh>::Unload(piece.mesh);
}

void CombinedMeshHolder::Hold(std::unique_ptr<Mesh> merged) {
    held = std::move(merged);
    mesh = held.get();
    // Null is allowed and leaves the holder without a mesh.
    if (held) held->MarkDynamic(); // or its first frame would work out coarser forms, which an island is too near for
}

}
