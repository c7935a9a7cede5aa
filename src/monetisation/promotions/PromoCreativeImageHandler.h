#pragma once

#include <atomic>

#include "monetisation/promotions/PromoCreativeImageDownloader.h"

namespace Brenvik::Velmora {

class PromoCreativeImageCachePool;

/// Gets the picture of one address: from its stored copy, which never expires, or else from the network. What is no
/// picture counts as a failed download. Any thread may use it. It has to be owned by a `shared_ptr`.
class PromoCreativeImageHandler : public std::enable_shared_from_this<PromoCreativeImageHandler> {
public:
    using Feedback = TaskFeedback<ImageBytes>;

    // For observers, who set closures before the first preparation. They run on pool threads.
    Engine::Callback<PromoCreativeImageHandler&> onPrepareStart, onZeroCacheReadError, onDownloadStart;
    Engine::Callback<PromoCreativeImageHandler&, std::exception_ptr> onCacheReadError, onDownloadError;
    Engine::Callback<PromoCreativeImageHandler&, size_t, std::exception_ptr> onCacheWriteError; // with the byte count
    Engine::Callback<PromoCreativeImageHandler&, bool> onPrepareFinish; // whether it came from the cache

    /// Throws for a blank folder or address.
    PromoCreativeImageHandler(MainExecutor& mainExecutor, PromoCreativeImageCachePool& cachePool,
                              const std::string& cacheDirPath, const std::string& url);

    bool IsPreparing() const { return preparing; }
    /// The last preparation has ended, with or without a picture.
    bool IsDone() const { return done; }
    bool IsReady() const { return ImageData() != nullptr; }
    /// None until a preparation has succeeded.
    ImageBytes ImageData() const;

    /// While one runs, and without `force` after one has ended, the feedback gets a start and a cancel at once.
    /// Otherwise its end arrives on the caller's thread if that has a looper, else on a pool thread.
    void PrepareAsync(const Feedback& feedback, bool force);

private:
    bool TryBegin(bool force);
    void Prepare(const Feedback& feedback);
    bool TryPrepareFromCache(const Feedback& feedback);
    void StartDownloading(const Feedback& feedback);
    void HandleDownloadCancel(const Feedback& feedback);
    void HandleDownloadFinish(const Feedback& feedback, const ImageBytes& data);
    void HandleDownloadError(const Feedback& feedback, std::exception_ptr error);
    void HandleFinish(const Feedback& feedback, const ImageBytes& data, bool fromCache);
    void SetDone(ImageBytes data);

    PromoCreativeImageDownloader downloader;
    std::shared_ptr<PromoCreativeImageCache> cache;

    mutable std::mutex lock;
    std::atomic<bool> preparing = false;
    std::atomic<bool> done = false;
    ImageBytes imageData;
};

}
