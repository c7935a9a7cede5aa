#include "ui_toolkit/web/WebMeshLoader.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebMeshManager.h"

namespace Brenvik {

using namespace Engine;

void WebMeshLoader::Load(const std::string& address, Downloaded onDownloaded, Failed onError) {
    if (IsLocalUrl(address)) {
        Mesh* local = Content::Load<Mesh>(address);
        return local ? SetMesh(local) : SetDefaultMesh();
    }
    WebMeshManager::Remove(*this);
    url = address;
    if (!LoadObject(std::move(onDownloaded), std::move(onError))) SetDefaultMesh();
}

bool WebMeshLoader::LoadObject(Downloaded onDownloaded, Failed onError) {
    return !url.empty() && WebMeshManager::Load(*this, std::move(onDownloaded), std::move(onError));
}

void WebMeshLoader::SetMesh(Mesh* mesh) {
    if (meshFilter) meshFilter->mesh = mesh;
}

void WebMeshLoader::SetDefaultMesh() {
    if (defaultMesh) SetMesh(defaultMesh);
}

void WebMeshLoader::Register() {
    Class<WebMeshLoader, Component>("WebMeshLoader")
        .Field("Url", &WebMeshLoader::url)
        .Field("MeshFilter", &WebMeshLoader::meshFilter)
        .Field("DefaultMesh", &WebMeshLoader::defaultMesh)
        .Call("Load", &WebMeshLoader::LoadAddress);
}

}
