#pragma once

#include "engine/objects/List.h"
#include "ui_toolkit/web/WebAssetLoader.h"

namespace Brenvik {

/// An entry of a download cache together with those who wait for it. `Entry` is the class that derives from it.
template <class Entry> class CachedAsset : public CachedObject {
public:
    using Loader = WebAssetLoader<Entry>;
    using CachedObject::CachedObject;

    Engine::List<Engine::Ref<Loader>> loaders;
    Engine::CallbackList<Entry&> onDownloaded; // if anybody listens, the loaders get nothing
    Engine::CallbackList<Entry&, DownloadStatus> onErrorLoading;

    void AddLoader(Loader* loader) {
        std::erase_if(loaders, [](const auto& known) { return !known; });
        if (loader && !loaders.Contains(loader)) loaders.push_back(loader);
    }
    void RemoveLoader(Loader* loader) { loaders.Remove(loader); }

protected:
    // Listeners are told last, and what they throw is logged: they can't leave the entry or the queue half done.

    DownloadStatus Succeed() {
        www = nullptr;
        ready = true;
        if (!onDownloaded.Empty()) {
            onDownloaded.RaiseGuarded("download", Self());
            return DownloadStatus::Done;
        }
        // An entry that was replaced while it downloaded isn't told when its loaders turn to other addresses.
        const auto waiting = loaders;
        for (const auto& loader : waiting)
            if (loader && loader->url == url) Engine::Guarded("download", [&] { loader->Receive(Self()); });
        return DownloadStatus::Done;
    }

    DownloadStatus Fail(DownloadStatus status) {
        www = nullptr;
        bytes = Engine::Bytes();
        errorTimer = FailErrorTime;
        onErrorLoading.RaiseGuarded("download", Self(), status);
        return status;
    }

private:
    Entry& Self() { return static_cast<Entry&>(*this); }
};

}
