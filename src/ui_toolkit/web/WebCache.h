#pragma once

#include <map>

#include "ui_toolkit/web/CachedObject.h"

namespace Brenvik {

/// Files of one kind from the network, by their addresses: it downloads them, a few at a time, and keeps them on disk
/// for a week. `WebImageManager` has the pictures, and `WebMeshManager` the meshes.
class WebCache {
public:
    using Entry = std::shared_ptr<CachedObject>;
    using Downloaded = Engine::Callback<CachedObject&>;
    using Failed = Engine::Callback<CachedObject&, CachedObject::DownloadStatus>;
    using Create = Entry (*)(const std::string& folder, const std::string& address);

    /// The folder lies in the data folder. The key is that of the preference that lists the stored addresses.
    WebCache(const char* folder, const char* preferencesKey, Create create)
        : folder(folder), preferencesKey(preferencesKey), create(create) {}

    std::string CachePath() const { return Engine::Files::PathTo(folder); }

    /// Forgets all entries and restores those that were saved. `limit` downloads run at a time.
    void Init(int limit);
    /// Each frame: goes on with the downloads. One that waits to be tried again holds back nobody.
    void LateUpdate();
    /// Writes new files, deletes expired ones and lists the rest in the preferences, which the caller then saves.
    void Save();

    /// The entry of the address, which is queued if it is new. The callback is called at once for a
    /// ready entry and later for a new one; it is dropped if the address is already downloading.
    Entry Preload(const std::string& address, const Downloaded& onDownloaded = {});
    /// True if the loader got what its `url` names at once. Otherwise a download is queued.
    bool Load(WebAssetLoader& loader, const Downloaded& onDownloaded, const Failed& onError);
    /// The loader no longer waits for what its `url` names.
    void Remove(WebAssetLoader& loader);

private:
    Entry Find(const std::string& address) const;
    void Restore(const std::string& address);
    bool DropIfExpired(const Entry& entry);

    const char* const folder;
    const char* const preferencesKey;
    const Create create;
    int actionLimit = 3;
    std::map<std::string, Entry> byUrl; // loading, ready or failed
    Engine::List<Entry> loading;        // in the order in which they are tried
    Engine::List<Entry> cached;         // what is here
};

}
