#pragma once

#include "engine/objects/Component.h"
#include "ui_toolkit/web/CachedObject.h"

namespace Brenvik {

/// Shows what an address names: an entry of a download cache, or an asset of the content pack.
template <class Entry> class WebAssetLoader : public Engine::Component {
public:
    static constexpr std::string_view WebUrlProof = "://";
    using Downloaded = Engine::Callback<Entry&>;
    using Failed = Engine::Callback<Entry&, CachedObject::DownloadStatus>;

    std::string url;

    static bool IsLocalUrl(std::string_view address) {
        return !address.empty() && address.find(WebUrlProof) == address.npos;
    }
    /// Shows the default until the download has ended. With `onDownloaded`, showing the download is up to the caller.
    virtual void Load(const std::string& address, Downloaded onDownloaded = {}, Failed onError = {}) = 0;
    /// Loads `url`. Returns true if it could be shown at once.
    virtual bool LoadObject(Downloaded onDownloaded, Failed onError) = 0;
    /// The entry calls this to hand over its asset.
    virtual void Receive(const Entry& entry) = 0;

    /// `Load` as content calls it.
    void LoadAddress(const std::string& address) { Load(address); }
};

}
