#pragma once

#include "ui_toolkit/web/CachedImage.h"
#include "ui_toolkit/web/WebCache.h"

/// The pictures that come from the network. See `WebCache` for how.
namespace Brenvik::WebImageManager {

inline constexpr const char* CacheFolder = "ImageCache"; // in the data folder

WebCache& Cache();

void Init(int actionLimit);
void LateUpdate();
void SaveCachedImages();

std::shared_ptr<CachedImage> Preload(const std::string& address, const WebCache::Downloaded& onDownloaded = {});

}
