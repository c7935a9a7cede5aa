#pragma once

#include "core/threading/TaskFeedback.h"
#include "monetisation/promotions/PromoCreativeImageCache.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Fetches one address, in a routine of the main thread.
class PromoCreativeImageDownloader {
public:
    PromoCreativeImageDownloader(MainExecutor& mainExecutor, std::string url);

    /// Any thread may call it. The feedback runs on the caller's thread if that has a looper, else on pool threads.
    void DownloadDataAsync(const TaskFeedback<ImageBytes>& feedback) const;

private:
    MainExecutor& mainExecutor;
    std::string url;
};

}
