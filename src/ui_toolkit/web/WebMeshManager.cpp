/*
 * Owns the one cache of meshes and passes the calls for start, frame and saving on to it.
 */
#include "ui_toolkit/web/WebMeshManager.h"

namespace Brenvik {

WebCache& WebMeshManager::Cache() {
    // Later calls get this same cache. It has no destruction at exit, so the order in which
    // statics end doesn't matter.
    static auto& cache = *new WebCache(CacheFolder, "WebMeshManagerUrls",
                                       [](const std::string& folder, const std::string& address) -> WebCache::Entry {
                                           return std::make_shared<CachedMesh>(folder, address);
                                       });
    return cache;
}

void WebMeshManager::Init(int actionLimit) { Cache().Init(actionLimit); }
void WebMeshManager::LateUpdate() { Cache().LateUpdate(); }
void WebMeshManager::SaveCachedMeshes() { Cache().Save(); }

std::shared_ptr<CachedMesh> WebMeshManager::Preload(const std::string& address,
                                                    const WebCache::Downloaded& onDownloaded) {
    // Every entry of this cache was made as a CachedMesh above, which the unchecked cast relies
    // on.
    return std::static_pointer_cast<CachedMesh>(Cache().Preload(address, onDownloaded));
}

}
