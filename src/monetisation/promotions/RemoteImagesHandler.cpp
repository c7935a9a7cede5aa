/*
 * Treats one or two pooled picture handlers as a single task. `PrepareAsync` decides under the
 * lock whether a request counts, and `Prepare` passes it to each handler with callbacks that meet
 * in a `JoinedOutcome`. A missing second handler means that there is no second picture, and the
 * state queries then depend on the main one alone.
 */
#include "monetisation/promotions/RemoteImagesHandler.h"

#include "engine/values/Format.h"
#include "engine/values/Text.h"
#include "monetisation/promotions/PromoCreativeImageHandlerPool.h"

namespace Brenvik::Velmora {

namespace {

/// Joins the reports of one request's pictures. Each request has its own, so a late report never counts for the next.
class JoinedOutcome {
public:
    JoinedOutcome(RemoteImagesHandler::Feedback feedback, int pictures)
        : feedback(std::move(feedback)), awaited(pictures) {}

    void Started() {
        // `exchange` returns the old value, so just the first picture to start gets through, even
        // if two threads arrive together.
        if (!started.exchange(true)) feedback.OnStart();
    }

    // Counts down under the lock, and the last report delivers the joined result. With two
    // pictures, a finish takes `awaited` from 2 to 1 and returns; a cancel then takes it to 0 and
    // `OnCancel` is called. The first error is kept and outranks a cancel, whichever came first.
    void Ended(bool wasCanceled, std::exception_ptr error) {
        {
            const std::lock_guard guard(lock);
            canceled = canceled || wasCanceled;
            if (!firstError) firstError = error;
            if (--awaited > 0) return;
        }
        // Outside the lock, so the receiver's code never runs while it is held. Nobody else
        // changes these fields once the count is 0.
        if (firstError)
            feedback.OnError(firstError);
        else if (canceled)
            feedback.OnCancel();
        else
            feedback.OnFinish(std::monostate());
    }

private:
    RemoteImagesHandler::Feedback feedback;
    std::atomic<bool> started = false;
    std::mutex lock;
    int awaited;
    bool canceled = false;
    std::exception_ptr firstError;
};

}

RemoteImagesHandler::RemoteImagesHandler(std::string mainUrl, std::string additionalUrl,
                                         PromoCreativeImageHandlerPool& pool, const std::string& cacheDirPath)
    : mainImageUrl(std::move(mainUrl)), mainImageHandler(pool.GetOrCreate(mainImageUrl, cacheDirPath)) {
    if (Engine::IsBlank(additionalUrl)) return;
    additionalImageUrl = std::move(additionalUrl);
    additionalImageHandler = pool.GetOrCreate(additionalImageUrl, cacheDirPath);
}

std::string RemoteImagesHandler::ToString() const {
    return Engine::Format("[RemoteImagesHandler: MainImageUrl={0}, AdditionalImageUrl={1}, "
                          "ShouldUseAdditionalImage={2}, IsPreparing={3}, IsDone={4}, IsReady={5}]",
                          mainImageUrl, additionalImageUrl, ShouldUseAdditionalImage(), IsPreparing(), IsDone(),
                          IsReady());
}

ImageBytes RemoteImagesHandler::AdditionalImageData() const {
    return additionalImageHandler ? additionalImageHandler->ImageData() : nullptr;
}

bool RemoteImagesHandler::IsDone() const {
    return mainImageHandler->IsDone() && (!additionalImageHandler || additionalImageHandler->IsDone());
}

bool RemoteImagesHandler::IsReady() const {
    return mainImageHandler->IsReady() && (!additionalImageHandler || additionalImageHandler->IsReady());
}

bool RemoteImagesHandler::CanPrepare(bool force) const {
    // Nothing sets `preparingRequested` back, so a new try after a failure needs `force`.
    return !IsReady() && (force || (!IsDone() && !preparingRequested));
}

void RemoteImagesHandler::PrepareAsync(const Feedback& feedback, bool force) {
    std::unique_lock guard(lock);
    const bool accepted = CanPrepare(force);
    if (accepted) preparingRequested = true;
    // Released before any feedback is called, so a callback may make another request without
    // blocking itself.
    guard.unlock();

    if (accepted) return Prepare(feedback, force);
    feedback.OnStart();
    feedback.OnCancel();
}

void RemoteImagesHandler::Prepare(const Feedback& feedback, bool force) {
    const auto outcome = std::make_shared<JoinedOutcome>(feedback, additionalImageHandler ? 2 : 1);
    // The callbacks share ownership of `outcome` and don't use this object, so they still work if
    // it is gone when a picture ends.
    const PromoCreativeImageHandler::Feedback ofPicture(
        [=] { outcome->Started(); }, [=] { outcome->Ended(true, nullptr); },
        [=](ImageBytes) { outcome->Ended(false, nullptr); },
        [=](std::exception_ptr error) { outcome->Ended(false, error); });
    mainImageHandler->PrepareAsync(ofPicture, force);
    if (additionalImageHandler) additionalImageHandler->PrepareAsync(ofPicture, force);
}

}
