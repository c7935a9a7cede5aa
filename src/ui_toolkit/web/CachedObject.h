#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/List.h"
#include "engine/storage/Files.h"

namespace Engine {
class HttpRequest;
}

namespace Brenvik {

class WebAssetLoader;

/// What a download cache knows of one address. The cache and all who asked for the address share it.
class CachedObject {
public:
    enum class DownloadStatus : int { Done, NotDone, Error, FormatNotSupported };

    const std::string url;
    const std::string encryptedUrl; // the digest of the address, which names the file
    const std::string cacheFilePath;
    Engine::TimeSpan cacheExpiry; // from the writing of the file; zero never expires

    Engine::CallbackList<CachedObject&> onDownloaded; // if anybody listens, the loaders get nothing
    Engine::CallbackList<CachedObject&, DownloadStatus> onErrorLoading;

    virtual ~CachedObject();

    bool IsReady() const { return ready; }
    /// It is here, or at least one try has failed. For those who can do without it: once true, it stays so.
    bool WasTried() const { return ready || failures > 0; }

protected:
    CachedObject(const std::string& cacheFolder, std::string address);

    /// Looks whether `bytes` are such a file: done, not done yet, an error, or not supported.
    virtual DownloadStatus Check() { return DownloadStatus::Done; }
    /// Makes the asset of `bytes`, and says whether it could.
    virtual bool LoadFromBytes() = 0;

    std::shared_ptr<const Engine::Bytes> bytes; // as they came

private:
    friend class WebCache;

    /// Makes it ready with the stored file, and says whether that was any good.
    bool Restore();
    /// Writes the file, unless there is one. False when that fails.
    bool Store() const;
    bool HasExpired() const;
    void Delete() const { Engine::Files::Delete(cacheFilePath); }

    /// Whether it still waits to be tried again: half a second after the first failure, and twice as long after each
    /// further one, up to half a minute.
    bool WaitsAfterError();
    /// Goes on with the download, and tells those who wait for it how it has ended. What isn't supported, or finds no
    /// room, isn't tried again.
    DownloadStatus Download();
    DownloadStatus Succeed();
    DownloadStatus Fail(DownloadStatus status, const std::string& reason);
    void AddLoader(WebAssetLoader& loader);

    Engine::List<Engine::Ref<WebAssetLoader>> loaders; // who show it as soon as it is here
    std::shared_ptr<Engine::HttpRequest> www;          // while it downloads
    bool ready = false;
    int failures = 0;
    float errorTimer = 0; // seconds until it is tried again
};

}
