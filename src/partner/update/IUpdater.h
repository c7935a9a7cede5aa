/*
 * Defines what a listener to an update is told: what the check found, progress, and the end as
 * success or as failure with a code. A listener has to implement all four calls, since none has a
 * default.
 */
#pragma once

#include <cstdint>
#include <string>

namespace Dromel {

enum class UpdateState : int { Normal, Checking, CheckEnd, Updateing, Complete, Fail };

// Numbered from 0 in this order, so a code put in between shifts the numbers of those after it.
enum class ECode : int {
    None,
    NotConnected,
    RemoteConfigConnectError,
    RemoteManifestConnectError,
    NotLocalManifest,
    GetRemoteSizeFail,
    SaveResourceBundleFail,
    DownloadResourceBundleFail,
    RemoveOldFileFail,
    LoadABundleFail,
    ThemeResourceDownloadError
};

/// Hears how an update goes. Sizes are in bytes.
class IUpdater {
public:
    virtual ~IUpdater() = default;
    virtual void OnUpdateCheckEnd(const std::string& version, int fileCount, int64_t totalSize,
                                  const std::string& updateType) = 0;
    virtual void OnUpdateComplete() = 0;
    virtual void OnUpdateFail(ECode code, const std::string& message) = 0;
    virtual void OnUpdateProgress(int completedCount, int64_t completedSize) = 0;
};

}
