/*
 * Takes one address from its stored file or a download to a finished asset, and tells those who
 * wait. Restore tries the file; Download is called repeatedly and moves on a step whenever the
 * request or Check has got further. Both leave it to LoadFromBytes of the derived class to make
 * the asset. Fail starts the timer that WaitsAfterError counts down.
 */
#include "ui_toolkit/web/CachedObject.h"

#include "core/rest/Download.h"
#include "core/util/BuildConfig.h"
#include "core/util/CryptoUtils.h"
#include "engine/base/Log.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"
#include "ui_toolkit/web/WebAssetLoader.h"

namespace Brenvik {

using namespace Engine;

// The digest is made from `url`, since `address` has been moved from by then; this relies on `url`
// being declared first.
CachedObject::CachedObject(const std::string& cacheFolder, std::string address)
    : url(std::move(address)), encryptedUrl(CryptoUtils::Sha1(url)), cacheFilePath(cacheFolder + "/" + encryptedUrl),
      cacheExpiry(BuildConfig::IsDevel() ? TimeSpan::FromMinutes(2) : TimeSpan::FromDays(7)) {}

CachedObject::~CachedObject() = default;

void CachedObject::AddLoader(WebAssetLoader& loader) {
    std::erase_if(loaders, [](const auto& known) { return !known; });
    if (!loaders.Contains(&loader)) loaders.push_back(&loader);
}

// The file

bool CachedObject::Restore() {
    std::optional<Bytes> file = Files::ReadBytes(cacheFilePath);
    if (!file) return false;
    bytes = HoldDownload(std::move(*file));
    ready = bytes && LoadFromBytes();
    return ready;
}

// A file that is there isn't written over, so an old one must be deleted before new bytes can be
// stored.
bool CachedObject::Store() const { return Files::Exists(cacheFilePath) || Files::Write(cacheFilePath, *bytes); }

bool CachedObject::HasExpired() const {
    if (cacheExpiry.ticks == 0) return false;
    // Without a file there is no time of writing, and nothing has expired.
    const auto written = Files::WrittenAt(cacheFilePath);
    return written && Clock::UtcNow() > *written + cacheExpiry;
}

// The download

bool CachedObject::WaitsAfterError() {
    // Each call takes off one frame's time, so it should be called once a frame.
    if (errorTimer > 0) errorTimer -= Clock::FrameStep();
    return errorTimer > 0;
}

CachedObject::DownloadStatus CachedObject::Download() {
    if (!www) www = StartDownload(url);
    if (!www->Finished()) return DownloadStatus::NotDone;
    if (!www->Error().empty()) return Fail(DownloadStatus::Error, www->Error());

    // Kept from call to call, so the body is taken once although Check may need several frames.
    if (!bytes) bytes = HoldDownload(www->Body());
    if (!bytes) return Fail(DownloadStatus::FormatNotSupported, "there is no room for it");
    const DownloadStatus status = Check();
    if (status == DownloadStatus::NotDone) return status;
    if (status == DownloadStatus::Done && LoadFromBytes()) return Succeed();
    // Done here means that Check passed but the asset couldn't be made, which is reported as an
    // error.
    return Fail(status == DownloadStatus::Done ? DownloadStatus::Error : status, "it is no such file");
}

// Listeners are told last, and what they throw is logged: they can't leave the entry or the queue half done.

CachedObject::DownloadStatus CachedObject::Succeed() {
    www = nullptr;
    ready = true;
    if (!onDownloaded.Empty()) {
        onDownloaded.RaiseGuarded("download", *this);
        return DownloadStatus::Done;
    }
    // An entry that was replaced while it downloaded isn't told when its loaders turn to other addresses.
    const auto waiting = loaders;
    // The loop runs over a copy, since Show may lead back to AddLoader, which changes the list.
    for (const auto& loader : waiting)
        if (loader && loader->url == url) Guarded("download", [&] { loader->Show(*this); });
    return DownloadStatus::Done;
}

CachedObject::DownloadStatus CachedObject::Fail(DownloadStatus status, const std::string& reason) {
    constexpr float FailErrorTime = 0.5f, LongestErrorTime = 30;
    if (failures == 0) Log::Warning(url + " can't be downloaded: " + reason);
    www = nullptr;
    bytes = nullptr;
    // The exponent is the count before this failure: 0.5, 1, 2, 4, 8 and 16 seconds, then 30
    // instead of 32.
    errorTimer = std::min(FailErrorTime * std::exp2(static_cast<float>(failures++)), LongestErrorTime);
    onErrorLoading.RaiseGuarded("download", *this, status);
    return status;
}

}
