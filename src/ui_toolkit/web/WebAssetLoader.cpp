/*
 * Sends a local path to the content pack and other addresses to the download cache, with the
 * default as fallback.
 */
#include "ui_toolkit/web/WebAssetLoader.h"

namespace Brenvik {

void WebAssetLoader::Load(const std::string& address, const WebCache::Downloaded& onDownloaded,
                          const WebCache::Failed& onError) {
    if (IsLocalUrl(address)) {
        if (!ShowLocal(address)) ShowDefault();
        return;
    }
    // The cache finds the entry by `url`, so this must come before `url` changes.
    Cache().Remove(*this);
    url = address;
    if (!LoadObject(onDownloaded, onError)) ShowDefault();
}

bool WebAssetLoader::LoadObject(const WebCache::Downloaded& onDownloaded, const WebCache::Failed& onError) {
    return !url.empty() && Cache().Load(*this, onDownloaded, onError);
}

}
