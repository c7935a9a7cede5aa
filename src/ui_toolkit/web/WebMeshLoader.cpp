#include "ui_toolkit/web/WebMeshLoader.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebMeshManager.h"

namespace Brenvik {

using namespace Engine;

void WebMeshLoader::Load(const std::string& address) {
    const bool isRemote = address.find("://") != address.npos;
    awaited = isRemote ? WebMeshManager::Preload(address) : nullptr;
    Mesh* local = isRemote || address.empty() ? nullptr : Content::Load<Mesh>(address);
    meshFilter->mesh = local ? local : defaultMesh.Get();
}

void WebMeshLoader::EachFrame() {
    if (!awaited || !awaited->IsReady()) return;
    meshFilter->mesh = awaited->GetMesh();
    awaited = nullptr;
}

void WebMeshLoader::Register() {
    Class<WebMeshLoader, Component>("WebMeshLoader")
        .Field("MeshFilter", &WebMeshLoader::meshFilter)
        .Field("DefaultMesh", &WebMeshLoader::defaultMesh)
        .Call("Load", &WebMeshLoader::Load);
}

}
