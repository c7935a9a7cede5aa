#include "monetisation/promotions/PromoCreativeImageDownloader.h"

#include "core/rest/Download.h"
#include "core/threading/MainExecutor.h"
#include "core/util/Assert.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

TaskFeedback<ImageBytes> OnPoolThreads(const TaskFeedback<ImageBytes>& feedback) {
    return {[=] { Frame::RunOnPool([=] { feedback.OnStart(); }); },
            [=] { Frame::RunOnPool([=] { feedback.OnCancel(); }); },
            [=](ImageBytes data) { Frame::RunOnPool([=] { feedback.OnFinish(data); }); },
            [=](std::exception_ptr error) { Frame::RunOnPool([=] { feedback.OnError(error); }); }};
}

Routine DownloadData(std::string url, TaskFeedback<ImageBytes> feedback) {
    feedback.OnStart();
    const auto request = StartDownload(url);
    co_await Until([&] { return request->Finished(); });
    std::string problem = request->Error();
    const ImageBytes file = problem.empty() ? HoldDownload(request->Body()) : nullptr;
    if (file) co_return feedback.OnFinish(file);
    if (problem.empty()) problem = "There is no room for the picture";
    feedback.OnError(std::make_exception_ptr(std::runtime_error(problem)));
}

}

PromoCreativeImageDownloader::PromoCreativeImageDownloader(MainExecutor& executor, std::string address)
    : mainExecutor(executor), url(std::move(address)) {
    Assert::HasText(url, "url");
}

void PromoCreativeImageDownloader::DownloadDataAsync(const TaskFeedback<ImageBytes>& feedback) const {
    if (mainExecutor.IsMainThread()) {
        mainExecutor.StartRoutine(DownloadData(url, feedback));
        return;
    }
    const TaskFeedback<ImageBytes> delivered = Looper::DoesLooperExistForCurrentThread()
                                                   ? ExecutorTaskFeedbackWrapper<ImageBytes>(feedback)
                                                   : OnPoolThreads(feedback);
    Frame::Post([self = *this, delivered] { self.DownloadDataAsync(delivered); });
}

}
