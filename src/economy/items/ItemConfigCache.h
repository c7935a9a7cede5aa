#pragma once

#include <map>
#include <mutex>

#include "core/config/ItemConfig.h"
#include "core/threading/TaskFeedback.h"
#include "engine/objects/Object.h"

namespace Brenvik {
class MainExecutor;
class ThreadExecutor;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

/// Downloads the tables of items on a thread of its own, verifies them, and keeps the last one of each type in a file.
/// A file is trusted by its address alone, so a table that has changed needs a new address.
class ItemConfigCache : public Engine::Object {
public:
    using Feedback = TaskFeedback<std::shared_ptr<const ItemConfig>>;

    static constexpr int FetchTimeoutMs = 120'000;

    Engine::Wired<MainExecutor> mainExecutor; // nobody asks it yet
    Engine::Wired<VqBigQueryTracker> bqTracker;

    ItemConfigCache();
    ~ItemConfigCache() override;
    void Init();

    /// None if the type's file is missing, is from another address, or is damaged. Damage is reported.
    std::shared_ptr<const ItemConfig> TryToGetCachedItems(const std::string& url, const std::string& type);
    /// The feedback runs on the main thread. A download that fails leaves the file as it was.
    void DownloadAndCacheItems(const Feedback& feedback, const std::string& url, const std::string& type,
                               const std::string& remoteHash);

    /// Both may be called from any thread, and throw if the file can't be written or read. `Load` gives a missing
    /// document if there is no file.
    void Save(const std::string& type, const Engine::Json& document);
    Engine::Json Load(const std::string& type);
    std::string GetFilePath(const std::string& type) const { return persistentFilePath + "/" + type + ".json"; }

    /// Throws if the digests differ in more than letter case. An empty expected one accepts any.
    static void ValidateHash(const std::string& expected, const std::string& actual);

private:
    std::shared_ptr<const ItemConfig> Download(const std::string& url, const std::string& type,
                                               const std::string& remoteHash);
    std::string FetchGridCacheFromBackend(const std::string& url) const;
    std::mutex& GetFileLock(const std::string& type);
    Engine::Json Remembered(const std::string& type);
    void Remember(const std::string& type, const Engine::Json& document);

    std::string userAgentName, persistentFilePath;
    std::mutex mapsLock; // guards the two maps
    std::map<std::string, Engine::Json> cachedItems;
    std::map<std::string, std::mutex> fileLocks;
    std::unique_ptr<ThreadExecutor> threadExecutor; // last, so that it ends before what it uses
};

}
