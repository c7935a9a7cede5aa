#include "ui_toolkit/web/WebMeshManager.h"

#include "ui_toolkit/web/WebCache.h"

namespace Brenvik {

static WebCache& MeshCache() {
    static auto& cache = *new WebCache;
    return cache;
}

void WebMeshManager::Init(int actionLimit) { MeshCache().Init(actionLimit); }
void WebMeshManager::LateUpdate() { MeshCache().LateUpdate(); }
void WebMeshManager::DeleteUnused() { MeshCache().DeleteUnused(); }

std::shared_ptr<CachedMesh> WebMeshManager::Preload(const std::string& address, const std::string& folder) {
    return MeshCache().Get<CachedMesh>(address, folder);
}

}
