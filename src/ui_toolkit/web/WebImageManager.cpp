#include "ui_toolkit/web/WebImageManager.h"

#include "ui_toolkit/web/WebCache.h"

namespace Brenvik {

static WebCache<CachedImage>& ImageCache() {
    static auto& cache = *new WebCache<CachedImage>({.folder = "ImageCache",
                                                     .preferencesKey = "WebImageManagerUrls",
                                                     .isDownloaded = &CachedImage::IsTextureDownloaded,
                                                     .loadFromBytes = &CachedImage::LoadTextureFromBytes,
                                                     .retryHoldsQueue = true});
    return cache;
}

void WebImageManager::Init(int actionLimit) { ImageCache().Init(actionLimit); }
void WebImageManager::LateUpdate() { ImageCache().LateUpdate(); }
void WebImageManager::SaveCachedImages() { ImageCache().Save(); }
std::string WebImageManager::CachePath() { return ImageCache().CachePath(); }
void WebImageManager::Remove(Loader& loader) { ImageCache().Remove(loader); }

std::shared_ptr<CachedImage> WebImageManager::Preload(const std::string& address, Loader::Downloaded onDownloaded) {
    return ImageCache().Preload(address, std::move(onDownloaded));
}

bool WebImageManager::Load(Loader& loader, Loader::Downloaded onDownloaded, Loader::Failed onError) {
    return ImageCache().Load(loader, std::move(onDownloaded), std::move(onError));
}

}
