#pragma once

#include <memory>
#include <string>

#include "core/rest/RetryWait.h"
#include "engine/storage/Files.h"

namespace Engine {
class HttpRequest;
}

namespace Brenvik {

/// A file of the network by its address, kept on disk once it has come. Whoever shows it holds it; what nobody holds
/// any more isn't fetched.
///
/// One rule holds for all of them: a download may take a minute, and what fails or brings the wrong bytes is tried
/// again after a `RetryWait`, behind all that have failed less often. A stored file serves at any age; after a week it
/// is fetched anew, and serves until that has come.
class CachedObject : public std::enable_shared_from_this<CachedObject> {
public:
    virtual ~CachedObject() = default;

    const std::string url;
    const std::string cacheFilePath;

    bool IsReady() const { return ready; }
    /// It isn't here, and the last try has failed: don't wait for it.
    bool HasFailed() const;

    /// It is here, or at least one try has failed. For those who can do without it: once true, it stays so.
    bool WasTried() const { return ready || wasTried; }

    /// Files are named by the digests of their addresses.
    static std::string PathOf(const std::string& address, const std::string& folder);
    /// Written more than a week ago, or never.
    static bool IsOldFile(const std::string& path);

protected:
    /// Says whether the bytes are such a file. It runs on a pool thread.
    using Check = bool (*)(const Engine::Bytes& file);

    CachedObject(std::string address, const std::string& folder, size_t largestFile, Check check);

    Engine::Bytes ReadFile() const;
    /// The stored file turned out to be damaged: it goes, and is downloaded again.
    void Refetch();

private:
    friend class WebCache;

    bool IsReachable() const;
    bool CanStart() const;
    void Start();
    bool IsDownloading() const { return request != nullptr; }
    /// Takes a download that has ended.
    void Collect();
    void End(bool isGood, bool isStored);

    const size_t largestFile;
    const Check check;
    bool ready = false, wasTried = false;
    bool isOld = false;      // ready, but to be fetched anew
    bool isChecking = false; // on a pool thread
    std::shared_ptr<Engine::HttpRequest> request;
    std::shared_ptr<Engine::HttpRequest> unsaved; // has the file if the disk didn't take it
    RetryWait wait;
};

}
