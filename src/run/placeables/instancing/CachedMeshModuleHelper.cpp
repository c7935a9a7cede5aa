/*
 * Swaps the mesh that the object's renderer shows and has the normals of the new one computed.
 */
#include "run/placeables/instancing/CachedMeshModuleHelper.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CachedMeshModuleHelper::SetMesh(Mesh* mesh) {
    auto* renderer = GetComponent<MeshRenderer>();
    if (!renderer) return;
    renderer->mesh = mesh;
    // A null mesh is still assigned above, but has no normals to compute.
    if (mesh) mesh->RecalculateNormals();
}

void CachedMeshModuleHelper::Register() {
    Class<CachedMeshModuleHelper, Component>("CachedMeshModuleHelper")
        .Call("SetMesh", &CachedMeshModuleHelper::SetMesh);
}

}
