/*
 * Turns meshes into draw list entries, one for each material that is set, and tells how much of
 * the world they fill. Stiff meshes go in with their renderer's own transform, bent ones with one
 * matrix for each bind pose and the transform of a root. Without a mesh nothing is drawn, and the
 * bounds shrink to a point unless a skinned renderer has bounds of its own.
 */
#include "engine/drawing/MeshRenderer.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

/// Each material with its sub-mesh; the last one again for those that are left over.
template <class Add> void ForEachPart(const Mesh& mesh, const List<Ref<Material>>& materials, Add add) {
    const int last = mesh.SubMeshCount() - 1;
    if (last < 0) return;
    // Two sub-meshes and three materials give the pairs 0-0, 1-1 and 2-1. A null material is
    // passed over without shifting the others.
    for (int i = 0; i < materials.Count(); ++i)
        if (const Material* material = materials[static_cast<size_t>(i)].Get()) add(*material, std::min(i, last));
}

}

Bounds MeshRenderer::WorldBounds() const {
    return mesh ? mesh->GetBounds().Transformed(GetTransform().LocalToWorld())
                : Bounds{GetTransform().Position(), Vector3(0)};
}

void MeshRenderer::Draw(DrawList& list) {
    if (!mesh) return;
    ForEachPart(*mesh, materials, [&](const Material& material, int part) {
        list.AddMesh(*mesh, part, material, &values, GetTransform().LocalToWorld(), sortingOrder);
    });
}

const Transform& SkinnedRenderer::Root() const { return rootBone ? *rootBone : GetTransform(); }

Bounds SkinnedRenderer::WorldBounds() const {
    if (!mesh && !localBounds) return {GetTransform().Position(), Vector3(0)};
    return (localBounds ? *localBounds : mesh->GetBounds()).Transformed(Root().LocalToWorld());
}

void SkinnedRenderer::Draw(DrawList& list) {
    if (!mesh) return;
    if (!mesh->HasWeights()) { // stiff
        ForEachPart(*mesh, materials, [&](const Material& material, int part) {
            list.AddMesh(*mesh, part, material, &values, GetTransform().LocalToWorld(), sortingOrder);
        });
        return;
    }
    // Kept between calls to reuse its memory; the next skinned mesh overwrites it.
    static auto& places = *new std::vector<Matrix>;
    places.resize(mesh->bindPoses.size());
    for (size_t i = 0; i < places.size(); ++i) {
        const Transform* bone = i < bones.size() ? bones[i].Get() : nullptr;
        // The bind pose takes a vertex into the space of its bone, the bone takes it into the
        // world. The root stands in for a missing bone, so each index keeps a matrix.
        places[i] = (bone ? *bone : Root()).LocalToWorld() * mesh->bindPoses[i];
    }
    ForEachPart(*mesh, materials, [&](const Material& material, int part) {
        list.AddSkinned(*mesh, part, material, &values, places, Root().LocalToWorld(), sortingOrder);
    });
}

}
