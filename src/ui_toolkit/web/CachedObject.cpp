#include "ui_toolkit/web/CachedObject.h"

#include "core/util/BuildConfig.h"
#include "core/util/CryptoUtils.h"
#include "engine/base/Log.h"
#include "engine/frame/Frame.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"

namespace Brenvik {

using namespace Engine;

std::string CachedObject::PathOf(const std::string& address, const std::string& folder) {
    return Files::PathTo(folder) + "/" + CryptoUtils::Sha1(address);
}

bool CachedObject::IsOldFile(const std::string& path) {
    const TimeSpan fresh = BuildConfig::IsDevel() ? TimeSpan::FromMinutes(2) : TimeSpan::FromDays(7);
    const auto written = Files::WrittenAt(path);
    return !written || Clock::UtcNow() > *written + fresh;
}

CachedObject::CachedObject(std::string address, const std::string& folder, size_t largestFile, Check check)
    : url(std::move(address)), cacheFilePath(PathOf(url, folder)), largestFile(largestFile), check(check) {
    const int64_t size = Files::Size(cacheFilePath);
    ready = size > 0 && size <= static_cast<int64_t>(largestFile);
    isOld = ready && IsOldFile(cacheFilePath);
}

bool CachedObject::IsReachable() const { return Http::Reachability() != 0 || url.starts_with("content:"); }

bool CachedObject::HasFailed() const { return !ready && (wait.Failures() > 0 || !IsReachable()); }

bool CachedObject::CanStart() const { return !request && (!ready || isOld) && wait.IsOver() && IsReachable(); }

void CachedObject::Start() {
    constexpr int TimeoutSeconds = 60;
    request = HttpRequest::Start({.address = std::string(Trim(url)),
                                  .timeoutSeconds = TimeoutSeconds,
                                  .largestAnswer = largestFile,
                                  .lowPriority = true});
}

void CachedObject::Collect() {
    if (!request || !request->Finished() || isChecking) return;
    if (!request->Error().empty()) {
        Log::Warning(url + " can't be downloaded: " + request->Error());
        return End(false, false);
    }
    isChecking = true;
    Frame::RunOnPool([self = weak_from_this(), answer = request, isRight = check, path = cacheFilePath] {
        const bool isGood = isRight(answer->Body());
        const bool isStored = isGood && Files::Write(path, answer->Body());
        Frame::Post([=] {
            if (const auto object = self.lock()) object->End(isGood, isStored);
        });
    });
}

void CachedObject::End(bool isGood, bool isStored) {
    wasTried = true;
    if (isGood && !isStored) unsaved = request;
    if (isGood)
        ready = true;
    else
        wait.NoteFailure();
    isOld = isOld && !isGood;
    isChecking = false;
    request = nullptr;
}

Bytes CachedObject::ReadFile() const {
    return unsaved ? unsaved->Body() : Files::ReadBytes(cacheFilePath).value_or(Bytes());
}

void CachedObject::Refetch() {
    unsaved = nullptr;
    ready = false;
    Files::Delete(cacheFilePath);
}

}
