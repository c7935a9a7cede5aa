#pragma once

#include <memory>
#include <string>

#include "engine/objects/Asset.h"
#include "engine/storage/Files.h"

namespace Engine {
class HttpRequest;
}

namespace Brenvik {

/// What a download cache knows of one address. The cache and all who asked for the address share it.
class CachedObject {
public:
    enum class DownloadStatus : int { Done, NotDone, Error, FormatNotSupported };
    static constexpr float FailErrorTime = 0.5f;    // seconds until a failed download is tried again
    static constexpr size_t LargestFile = 16 << 20; // bytes; a larger download fails

    CachedObject(const std::string& cacheFolder, std::string address);
    virtual ~CachedObject() = default;

    const std::string url;
    const std::string encryptedUrl; // the digest of the address, which names the file
    const std::string cacheFilePath;
    bool ready = false;           // the asset can be used
    Engine::TimeSpan cacheExpiry; // counts from the writing of the file; zero never expires
    Engine::Bytes bytes;
    std::shared_ptr<Engine::HttpRequest> www; // only while it downloads
    float errorTimer = 0;                     // seconds until it may download again
    bool isInUse = true;                      // asked for since the start; such an entry stays when it expires
    bool isRenewal = false;                   // it takes the place of an expired entry, and of its file

    void InitWWW();
    bool HasExpired() const;
    /// Deletes the file. A failure is ignored.
    void Delete() const;

protected:
    /// Downloaded assets are never destroyed, since they may be on show long after their entry has expired.
    /// So the same bytes from the same address give the asset of the first time, and `asset` is dropped.
    template <class T> T* KeepForEver(std::unique_ptr<T> asset) const {
        return static_cast<T*>(KeepFirst(std::move(asset)));
    }

private:
    Engine::Asset* KeepFirst(std::unique_ptr<Engine::Asset> asset) const;
};

}
