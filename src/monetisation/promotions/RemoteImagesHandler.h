#pragma once

#include <variant>

#include "monetisation/promotions/PromoCreativeImageHandler.h"

namespace Brenvik::Velmora {

class PromoCreativeImageHandlerPool;

/// Prepares a main picture and perhaps a second one as one task. Any thread may use it.
class RemoteImagesHandler {
public:
    using Feedback = TaskFeedback<std::monostate>;
    static constexpr const char* DefaultCacheDirName = "kvremote";
    /// Where the pictures of offers and shop items are kept.
    static std::string CacheDirPath() { return Engine::Files::PathTo(DefaultCacheDirName); }

    /// The additional address may be blank. Throws when the main one is.
    RemoteImagesHandler(std::string mainImageUrl, std::string additionalImageUrl, PromoCreativeImageHandlerPool& pool,
                        const std::string& cacheDirPath);

    std::string ToString() const;

    // None until the picture is there.
    ImageBytes MainImageData() const { return mainImageHandler->ImageData(); }
    ImageBytes AdditionalImageData() const;

    bool ShouldUseAdditionalImage() const { return additionalImageHandler != nullptr; }
    bool IsPreparing() const { return !IsDone() && preparingRequested; }
    bool IsDone() const;
    bool IsReady() const;
    /// Pictures that are ready never are prepared again; without `force` only the first request counts.
    bool CanPrepare(bool force) const;

    /// The feedback gets one start and one end: an error if a picture failed, else a cancel if the request or one of
    /// the pictures was refused, else a finish.
    void PrepareAsync(const Feedback& feedback, bool force);

private:
    void Prepare(const Feedback& feedback, bool force);

    std::string mainImageUrl, additionalImageUrl;
    std::shared_ptr<PromoCreativeImageHandler> mainImageHandler, additionalImageHandler;
    std::mutex lock; // makes one step of deciding on a request and noting it
    std::atomic<bool> preparingRequested = false;
};

}
