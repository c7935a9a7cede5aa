#pragma once

#include <map>

#include "core/util/BuildConfig.h"
#include "engine/time/Clock.h"
#include "ui_toolkit/web/CachedAsset.h"
#include "ui_toolkit/web/StoredAddresses.h"

namespace Brenvik {

/// The queue, the files and the map of addresses behind `WebImageManager` and `WebMeshManager`, which tell what each
/// operation does.
template <class Entry> class WebCache {
public:
    using Loader = WebAssetLoader<Entry>;
    using Status = CachedObject::DownloadStatus;

    /// In what the caches differ.
    struct Kind {
        const char* folder;
        const char* preferencesKey;
        Status (Entry::*isDownloaded)();
        bool (Entry::*loadFromBytes)();
        bool retryHoldsQueue; // an entry that waits to try again holds back those behind it
    };
    explicit WebCache(Kind kind) : kind(kind) {}

    std::string CachePath() const { return Engine::Files::PathTo(kind.folder); }

    void Init(int limit) {
        actionLimit = limit;
        loading.clear();
        byUrl.clear();
        cached.clear();
        if (!Engine::Files::MakeFolder(CachePath()) && BuildConfig::IsProdOrDevel())
            throw Engine::InvalidOperationError("Cannot create the folder " + CachePath());
        for (const std::string& address : StoredAddresses::Read(kind.preferencesKey))
            if (!byUrl.contains(address)) Restore(address);
    }

    void LateUpdate() {
        int budget = actionLimit;
        for (size_t position = 0; budget > 0 && position < loading.size();) {
            const std::shared_ptr<Entry> entry = loading[position];
            if (entry->errorTimer > 0) {
                entry->errorTimer -= Engine::Clock::FrameStep();
                if (kind.retryHoldsQueue) return;
                ++position;
                continue;
            }
            if (!entry->www) entry->InitWWW();
            const Status status = (*entry.*kind.isDownloaded)();
            if (status == Status::NotDone)
                ++position;
            else
                loading.Remove(entry);
            if (status == Status::Done) Keep(entry);
            if (status == Status::Error && !entry->isRenewal) loading.push_back(entry);
            if (status == Status::Done || status == Status::NotDone) --budget;
        }
    }

    void Save() {
        std::erase_if(cached, [&](const auto& entry) { return DropIfExpired(*entry); });
        Engine::List<std::string> addresses;
        for (const auto& entry : cached) {
            if (addresses.Contains(entry->url)) continue;
            // A file that is there isn't written again, so that it expires.
            const bool isWritten = !entry->isRenewal && Engine::Files::Exists(entry->cacheFilePath);
            if (!isWritten && !Engine::Files::Write(entry->cacheFilePath, entry->bytes)) continue;
            entry->isRenewal = false;
            addresses.push_back(entry->url);
        }
        StoredAddresses::Write(kind.preferencesKey, addresses);
    }

    std::shared_ptr<Entry> Preload(const std::string& address, typename Loader::Downloaded onDownloaded = {}) {
        if (auto known = Find(address)) {
            Use(*known);
            if (known->ready) onDownloaded(*known);
            return known;
        }
        auto entry = std::make_shared<Entry>(CachePath(), address);
        entry->onDownloaded.Add(std::move(onDownloaded));
        byUrl[address] = entry;
        loading.push_back(entry);
        return entry;
    }

    bool Load(Loader& loader, typename Loader::Downloaded onDownloaded, typename Loader::Failed onError) {
        const auto known = Find(loader.url);
        if (!known) {
            const auto entry = Preload(loader.url, onDownloaded);
            if (!onDownloaded) entry->AddLoader(&loader);
            entry->onErrorLoading.Add(std::move(onError));
            return false;
        }
        Use(*known);
        known->AddLoader(&loader);
        if (known->HasAsset() || (known->ready && (*known.*kind.loadFromBytes)())) {
            loader.Receive(*known);
            return true;
        }
        byUrl.erase(loader.url);
        const auto fresh = Preload(loader.url, onDownloaded);
        if (!onDownloaded) fresh->loaders = known->loaders;
        return false;
    }

    void Remove(Loader& loader) {
        if (const auto known = Find(loader.url)) known->RemoveLoader(&loader);
    }

private:
    std::shared_ptr<Entry> Find(const std::string& address) const {
        const auto found = byUrl.find(address);
        return found == byUrl.end() ? nullptr : found->second;
    }

    void Restore(const std::string& address) {
        auto entry = std::make_shared<Entry>(CachePath(), address);
        if (Engine::Files::Size(entry->cacheFilePath) <= static_cast<int64_t>(Entry::LargestFile))
            entry->bytes = Engine::Files::ReadBytes(entry->cacheFilePath).value_or(Engine::Bytes());
        // A damaged file has to go, or the next download would never be saved.
        if (entry->bytes.empty() || !(*entry.*kind.loadFromBytes)()) return entry->Delete();
        entry->ready = true;
        entry->isInUse = false;
        byUrl[address] = entry;
        cached.push_back(entry);
    }

    /// One that has expired serves until a fresh download has come, which may take long without a network.
    void Use(Entry& entry) {
        if (std::exchange(entry.isInUse, true) || !entry.HasExpired()) return;
        loading.push_back(std::make_shared<Entry>(CachePath(), entry.url));
        loading.back()->isRenewal = true;
    }

    void Keep(const std::shared_ptr<Entry>& entry) {
        if (entry->isRenewal) {
            cached.Remove(Find(entry->url));
            byUrl[entry->url] = entry;
        }
        cached.push_back(entry);
    }

    bool DropIfExpired(const Entry& entry) {
        if (entry.isInUse || !entry.HasExpired()) return false;
        entry.Delete();
        if (Find(entry.url).get() == &entry) byUrl.erase(entry.url);
        return true;
    }

    const Kind kind;
    int actionLimit = 3;
    std::map<std::string, std::shared_ptr<Entry>> byUrl; // loading, ready or failed
    Engine::List<std::shared_ptr<Entry>> loading, cached;
};

}
