#pragma once

#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik {

/// Downloads pictures by address, a few at a time, and keeps them on disk for a week. A failed download is tried again
/// every half second, and holds back the queue meanwhile.
class WebImageManager {
public:
    using Loader = WebAssetLoader<CachedImage>;

    /// Forgets all entries and restores those that were saved. `actionLimit` downloads run at a time.
    static void Init(int actionLimit);
    static void LateUpdate();
    /// Writes new files, deletes expired ones and lists the rest in the preferences, which the caller then saves.
    static void SaveCachedImages();
    static std::string CachePath();

    /// Returns the entry of the address, and queues it if it is new. The callback is called at once for a ready entry
    /// and later for a new one; it is dropped if the address is already downloading.
    static std::shared_ptr<CachedImage> Preload(const std::string& address, Loader::Downloaded onDownloaded = {});
    /// Returns true if the loader got the picture of its `url` at once. Otherwise a download is queued.
    static bool Load(Loader& loader, Loader::Downloaded onDownloaded = {}, Loader::Failed onError = {});
    /// The loader no longer waits for the picture of its `url`.
    static void Remove(Loader& loader);
};

}
