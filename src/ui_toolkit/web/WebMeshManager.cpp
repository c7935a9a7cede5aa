#include "ui_toolkit/web/WebMeshManager.h"

#include "ui_toolkit/web/WebCache.h"

namespace Brenvik {

static WebCache<CachedMesh>& MeshCache() {
    static auto& cache = *new WebCache<CachedMesh>({.folder = "MeshCache",
                                                    .preferencesKey = "WebMeshManagerUrls",
                                                    .isDownloaded = &CachedMesh::IsMeshDownloaded,
                                                    .loadFromBytes = &CachedMesh::LoadMeshFromBytes,
                                                    .retryHoldsQueue = false});
    return cache;
}

void WebMeshManager::Init(int actionLimit) { MeshCache().Init(actionLimit); }
void WebMeshManager::LateUpdate() { MeshCache().LateUpdate(); }
void WebMeshManager::SaveCachedMeshes() { MeshCache().Save(); }
std::string WebMeshManager::CachePath() { return MeshCache().CachePath(); }
void WebMeshManager::Remove(Loader& loader) { MeshCache().Remove(loader); }

std::shared_ptr<CachedMesh> WebMeshManager::Preload(const std::string& address, Loader::Downloaded onDownloaded) {
    return MeshCache().Preload(address, std::move(onDownloaded));
}

bool WebMeshManager::Load(Loader& loader, Loader::Downloaded onDownloaded, Loader::Failed onError) {
    return MeshCache().Load(loader, std::move(onDownloaded), std::move(onError));
}

}
