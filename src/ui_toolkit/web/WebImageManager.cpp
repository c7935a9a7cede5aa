#include "ui_toolkit/web/WebImageManager.h"

#include "ui_toolkit/web/WebCache.h"

namespace Brenvik {

static WebCache& ImageCache() {
    static auto& cache = *new WebCache;
    return cache;
}

void WebImageManager::Init(int actionLimit) { ImageCache().Init(actionLimit); }
void WebImageManager::LateUpdate() { ImageCache().LateUpdate(); }
void WebImageManager::DeleteUnused() { ImageCache().DeleteUnused(); }

std::shared_ptr<CachedImage> WebImageManager::Preload(const std::string& address, const std::string& folder) {
    return ImageCache().Get<CachedImage>(address, folder);
}

}
