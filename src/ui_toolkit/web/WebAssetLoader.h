#pragma once

#include "engine/objects/Component.h"
#include "ui_toolkit/web/WebCache.h"

namespace Brenvik {

/// Shows what an address names: an entry of a download cache, or an asset of the content pack.
class WebAssetLoader : public Engine::Component {
public:
    static constexpr std::string_view WebUrlProof = "://";

    std::string url;

    static bool IsLocalUrl(std::string_view address) {
        return !address.empty() && address.find(WebUrlProof) == address.npos;
    }
    /// Shows the default until the download has ended. With `onDownloaded`, showing the download is up to the caller.
    void Load(const std::string& address, const WebCache::Downloaded& onDownloaded = {},
              const WebCache::Failed& onError = {});
    /// `Load` as content calls it.
    void LoadAddress(const std::string& address) { Load(address); }
    /// Loads `url`. True if it could be shown at once.
    bool LoadObject(const WebCache::Downloaded& onDownloaded, const WebCache::Failed& onError);

    /// Takes what has been downloaded.
    virtual void Show(const CachedObject& entry) = 0;

protected:
    virtual WebCache& Cache() const = 0;
    /// False when the content pack has no such asset.
    virtual bool ShowLocal(const std::string& path) = 0;
    virtual void ShowDefault() = 0;
};

}
