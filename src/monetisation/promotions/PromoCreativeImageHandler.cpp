#include "monetisation/promotions/PromoCreativeImageHandler.h"

#include "core/assets/TextureLoader.h"
#include "core/util/Assert.h"
#include "core/util/CryptoUtils.h"
#include "engine/frame/Frame.h"
#include "monetisation/promotions/PromoCreativeImageCachePool.h"

namespace Brenvik::Velmora {

PromoCreativeImageHandler::PromoCreativeImageHandler(MainExecutor& mainExecutor, PromoCreativeImageCachePool& cachePool,
                                                     const std::string& cacheDirPath, const std::string& url)
    : downloader(mainExecutor, url) {
    Assert::HasText(cacheDirPath, "cacheDirPath");
    cache = cachePool.GetOrCreate(cacheDirPath + "/" + CryptoUtils::Sha1(url));
}

ImageBytes PromoCreativeImageHandler::ImageData() const {
    const std::lock_guard guard(lock);
    return imageData;
}

void PromoCreativeImageHandler::PrepareAsync(const Feedback& feedback, bool force) {
    const bool begins = TryBegin(force);
    try {
        feedback.OnStart();
    } catch (...) {
        if (begins) preparing = false; // or the address could never be prepared
        throw;
    }
    if (!begins) return feedback.OnCancel();

    const Feedback passed =
        Looper::DoesLooperExistForCurrentThread() ? ExecutorTaskFeedbackWrapper<ImageBytes>(feedback) : feedback;
    Engine::Frame::RunOnPool([self = shared_from_this(), passed] { self->Prepare(passed); });
}

bool PromoCreativeImageHandler::TryBegin(bool force) {
    const std::lock_guard guard(lock);
    if (preparing || (done && !force)) return false;
    preparing = true;
    done = false;
    return true;
}

void PromoCreativeImageHandler::Prepare(const Feedback& feedback) {
    onPrepareStart(*this);
    if (!TryPrepareFromCache(feedback)) StartDownloading(feedback);
}

bool PromoCreativeImageHandler::TryPrepareFromCache(const Feedback& feedback) {
    ImageBytes data;
    try {
        data = cache->ReadData();
    } catch (const std::exception&) {
        onCacheReadError(*this, std::current_exception());
    }
    if (!data) return false;
    if (data->empty()) onZeroCacheReadError(*this);
    if (!TextureLoader::IsImage(*data)) return false;
    HandleFinish(feedback, data, true);
    return true;
}

void PromoCreativeImageHandler::StartDownloading(const Feedback& feedback) {
    const auto self = shared_from_this();
    downloader.DownloadDataAsync({[=] { self->onDownloadStart(*self); }, [=] { self->HandleDownloadCancel(feedback); },
                                  [=](ImageBytes data) { self->HandleDownloadFinish(feedback, data); },
                                  [=](std::exception_ptr error) { self->HandleDownloadError(feedback, error); }});
}

void PromoCreativeImageHandler::HandleDownloadCancel(const Feedback& feedback) {
    SetDone(nullptr);
    feedback.OnCancel();
}

void PromoCreativeImageHandler::HandleDownloadFinish(const Feedback& feedback, const ImageBytes& data) {
    if (data->empty())
        return HandleDownloadError(feedback, std::make_exception_ptr(std::runtime_error("Downloaded zero data")));
    if (!TextureLoader::IsImage(*data)) // networks that want a login answer with a page of theirs
        return HandleDownloadError(feedback, std::make_exception_ptr(std::runtime_error("Downloaded no picture")));
    try {
        cache->WriteData(*data);
    } catch (const std::exception&) {
        onCacheWriteError(*this, data->size(), std::current_exception());
    }
    HandleFinish(feedback, data, false);
}

void PromoCreativeImageHandler::HandleDownloadError(const Feedback& feedback, std::exception_ptr error) {
    SetDone(nullptr);
    onDownloadError(*this, error);
    feedback.OnError(error);
}

void PromoCreativeImageHandler::HandleFinish(const Feedback& feedback, const ImageBytes& data, bool fromCache) {
    SetDone(data);
    onPrepareFinish(*this, fromCache);
    feedback.OnFinish(data);
}

void PromoCreativeImageHandler::SetDone(ImageBytes data) {
    const std::lock_guard guard(lock);
    imageData = std::move(data);
    preparing = false;
    done = true;
}

}
