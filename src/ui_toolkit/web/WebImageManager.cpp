/*
 * Owns the one cache of pictures and passes the calls for start, frame and saving on to it.
 */
#include "ui_toolkit/web/WebImageManager.h"

namespace Brenvik {

WebCache& WebImageManager::Cache() {
    // Made at the first call and never deleted, so it stays usable while other statics are
    // destroyed at exit.
    static auto& cache = *new WebCache(CacheFolder, "WebImageManagerUrls",
                                       [](const std::string& folder, const std::string& address) -> WebCache::Entry {
                                           return std::make_shared<CachedImage>(folder, address);
                                       });
    return cache;
}

void WebImageManager::Init(int actionLimit) { Cache().Init(actionLimit); }
void WebImageManager::LateUpdate() { Cache().LateUpdate(); }
void WebImageManager::SaveCachedImages() { Cache().Save(); }

std::shared_ptr<CachedImage> WebImageManager::Preload(const std::string& address,
                                                      const WebCache::Downloaded& onDownloaded) {
    // The cast needs no check, because the function given to the cache makes only CachedImage
    // entries.
    return std::static_pointer_cast<CachedImage>(Cache().Preload(address, onDownloaded));
}

}
