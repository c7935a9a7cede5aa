#pragma once

#include <functional>
#include <vector>

#include "partner/update/IUpdater.h"

namespace Engine {
class Component;
}

namespace Dromel {

struct BundleManifest;

namespace DMExtend {
struct Reply;
}

/// Finds out what has changed on the server, and downloads the code module. Changed bundles are only counted.
class UpdateController {
public:
    /// The host runs the requests, and has to outlive the controller's work.
    UpdateController(IUpdater& updater, Engine::Component& host) : updater(updater), host(host) {}

    void StartUpdateCheck();
    /// Goes on where a download broke off. A second call while one runs does nothing.
    void StartUpdateSource();
    /// Has the bundles installed and indexed. Then it calls `next`, or without one tells that the update is complete.
    void OnUpdateComplete(std::function<void()> next = {});
    UpdateState GetCurUpdateState() const { return curState; }
    const std::vector<std::string>& AssetToDownload() const { return assetToDownload; }
    const std::vector<std::string>& AssetToRemove() const { return assetToRemove; }

private:
    // The steps of a check, in their order.
    void OnRemoteConfig(const std::string& error);
    void OnRemoteManifest(const DMExtend::Reply& reply);
    void CompareManifests(const BundleManifest& remote, const BundleManifest& packaged);
    void MeasureBundlesFrom(size_t index);
    void CheckCodeModule();
    void OnCodeModuleSize(int64_t size);
    void EndCheck(int fileCount);

    void OnCodeModuleReply(const DMExtend::Reply& reply);
    void InstallCodeModule();
    void OnFail(ECode code, const std::string& message);

    UpdateState curState = UpdateState::Normal;
    IUpdater& updater;
    Engine::Component& host;
    std::vector<std::string> assetToDownload;
    std::vector<std::string> assetToRemove;
    int64_t totalFileSize = 0;
    int64_t completeFileSize = 0;
    int completeFileCount = 0;
};

}
