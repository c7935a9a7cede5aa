#include "ui_toolkit/web/CachedMesh.h"

#include "engine/base/Log.h"
#include "engine/drawing/Mesh.h"
#include "ui_toolkit/web/MeshSerializer.h"

namespace Brenvik {

using namespace Engine;

static bool IsMeshFile(const Bytes& file) { return MeshSerializer::IsMeshFile(file); }

CachedMesh::CachedMesh(std::string address, const std::string& folder)
    : CachedObject(std::move(address), folder, 1 << 20, &IsMeshFile) {}
CachedMesh::~CachedMesh() = default;

Mesh* CachedMesh::GetMesh() {
    if (mesh || !IsReady()) return mesh.get();
    const Bytes file = ReadFile();
    if (!MeshSerializer::IsMeshFile(file)) {
        Refetch();
        return nullptr;
    }
    mesh = MeshSerializer::ReadMesh(file);
    static auto& shown = *new std::vector<std::shared_ptr<CachedObject>>;
    shown.push_back(shared_from_this());
    return mesh.get();
}

}
