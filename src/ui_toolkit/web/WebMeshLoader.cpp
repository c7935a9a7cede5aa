/*
 * Connects the loader to the mesh cache and hands the mesh renderer its mesh, from a download, the
 * content pack or the default.
 */
#include "ui_toolkit/web/WebMeshLoader.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebMeshManager.h"

namespace Brenvik {

using namespace Engine;

WebCache& WebMeshLoader::Cache() const { return WebMeshManager::Cache(); }

void WebMeshLoader::Show(const CachedObject& entry) {
    // An entry of another kind than CachedMesh makes this cast throw std::bad_cast.
    if (meshFilter) meshFilter->mesh = dynamic_cast<const CachedMesh&>(entry).GetMesh();
}

bool WebMeshLoader::ShowLocal(const std::string& path) {
    auto* mesh = Content::Load<Mesh>(path);
    if (meshFilter && mesh) meshFilter->mesh = mesh;
    // Tells whether the asset exists, not whether it was shown, so a missing renderer doesn't lead
    // to the default.
    return mesh != nullptr;
}

void WebMeshLoader::ShowDefault() {
    if (meshFilter && defaultMesh) meshFilter->mesh = defaultMesh;
}

void WebMeshLoader::Register() {
    Class<WebMeshLoader, Component>("WebMeshLoader")
        .Field("Url", &WebMeshLoader::url)
        .Field("MeshFilter", &WebMeshLoader::meshFilter)
        .Field("DefaultMesh", &WebMeshLoader::defaultMesh)
        .Call("Load", &WebMeshLoader::LoadAddress);
}

}
