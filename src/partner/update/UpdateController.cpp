#include "partner/update/UpdateController.h"

#include <openssl/evp.h>

#include "engine/base/Log.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/update/AppInfo.h"
#include "partner/update/DMExtend.h"
#include "partner/update/ResourceBundleManager.h"
#include "partner/update/UpdateBehaviour.h"
#include "partner/update/UpdatePlaces.h"

namespace Dromel {

namespace {

constexpr const char* ECodeNames[] = {"None",
                                      "NotConnected",
                                      "RemoteConfigConnectError",
                                      "RemoteManifestConnectError",
                                      "NotLocalManifest",
                                      "GetRemoteSizeFail",
                                      "SaveResourceBundleFail",
                                      "DownloadResourceBundleFail",
                                      "RemoveOldFileFail",
                                      "LoadABundleFail",
                                      "ThemeResourceDownloadError"};

std::string AddressOfUpdateFile(const std::string& name) { return AppInfo::Instance().remoteResUrl + name; }

std::string PartialModulePath() {
    return UpdatePlaces::TemporaryPath() + AppInfo::Instance().remoteDllMD5Hash + ".tmp";
}

int64_t PartialModuleSize() { return std::max<int64_t>(0, Engine::Files::Size(PartialModulePath())); }

std::string Md5Of(const Engine::Bytes& bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &length, EVP_md5(), nullptr);
    std::string text;
    for (unsigned int i = 0; i < length; ++i) text += Engine::ToText(digest[i], "X2");
    return text;
}

}

void UpdateController::StartUpdateCheck() {
    if (curState == UpdateState::Checking || curState == UpdateState::Updateing) return;
    assetToDownload.clear();
    assetToRemove.clear();
    totalFileSize = 0;
    if (Engine::Http::Reachability() == 0 || UpdateManager::DisableUpdate())
        return OnUpdateComplete([this] {
            curState = UpdateState::CheckEnd;
            updater.OnUpdateCheckEnd("0.0", 0, 0, "0");
        });
    curState = UpdateState::Checking;
    AppInfo::Instance().GetRemoteConfig(host, [this](const std::string& error) { OnRemoteConfig(error); });
}

void UpdateController::OnRemoteConfig(const std::string& error) {
    if (!error.empty())
        return OnFail(ECode::RemoteConfigConnectError, "cann't connect to remote config server，" + error);
    if (!AppInfo::Instance().IsNeedUpdate()) return OnUpdateComplete([this] { EndCheck(0); });
    host.StartRoutine(DMExtend::Get(AddressOfUpdateFile(UpdatePlaces::ManifestFile),
                                    [this](const DMExtend::Reply& reply) { OnRemoteManifest(reply); }));
}

void UpdateController::OnRemoteManifest(const DMExtend::Reply& reply) {
    const auto remote = BundleManifest::Of(ResourceBundle::FromBytes(reply.body).get());
    if (!remote) {
        const Engine::Ref<Engine::Component> stillThere = &host;
        OnFail(ECode::RemoteManifestConnectError, "cann't get remote resource bundle manifest");
        if (!stillThere || curState != UpdateState::Fail) return; // the updater has left, or is trying again
        curState = UpdateState::Checking;
        return CheckCodeModule();
    }
    const auto packaged = BundleManifest::In(UpdatePlaces::Instance().packagedPath);
    if (!packaged) return OnFail(ECode::NotLocalManifest, "cann't load local manifest");
    CompareManifests(*remote, *packaged);
    MeasureBundlesFrom(0);
}

void UpdateController::CompareManifests(const BundleManifest& remote, const BundleManifest& packaged) {
    const auto local = BundleManifest::In(UpdatePlaces::PersistentPath()).value_or(packaged);
    const auto waiting = BundleManifest::In(UpdatePlaces::TemporaryPath()).value_or(BundleManifest());
    for (const auto& [name, hash] : remote.hashes) {
        const bool isDownloaded =
            waiting.Has(name, hash) && Engine::Files::Exists(UpdatePlaces::TemporaryPath() + name);
        if (!local.Has(name, hash) && !isDownloaded) assetToDownload.push_back(name);
    }
    for (const auto& [name, hash] : local.hashes)
        if (!remote.Has(name) && !packaged.Has(name)) assetToRemove.push_back(name);
}

void UpdateController::MeasureBundlesFrom(size_t index) {
    if (index >= assetToDownload.size()) return CheckCodeModule();
    host.StartRoutine(
        DMExtend::GetRemoteFileSize(AddressOfUpdateFile(assetToDownload[index]), [this, index](int64_t size) {
            if (size < 0) return OnFail(ECode::GetRemoteSizeFail, "get remote source bundle size fail");
            totalFileSize += size;
            MeasureBundlesFrom(index + 1);
        }));
}

void UpdateController::CheckCodeModule() {
    AppInfo::Instance().GetRemoteDllMD5Hash(host, [this](const std::string& error) {
        if (!error.empty())
            return OnFail(ECode::RemoteConfigConnectError, "cann't connect to remote source server，" + error);
        if (!AppInfo::Instance().IsNeedUpdateDll()) return EndCheck(static_cast<int>(assetToDownload.size()));
        host.StartRoutine(DMExtend::GetRemoteFileSize(AddressOfUpdateFile(UpdatePlaces::CodeModuleFile),
                                                      [this](int64_t size) { OnCodeModuleSize(size); }));
    });
}

void UpdateController::OnCodeModuleSize(int64_t size) {
    if (size < 0) return OnFail(ECode::GetRemoteSizeFail, "get remote source dll size fail");
    if (PartialModuleSize() >= size) Engine::Files::Delete(PartialModulePath());
    totalFileSize += size - PartialModuleSize();
    EndCheck(static_cast<int>(assetToDownload.size()) + 1);
}

void UpdateController::EndCheck(int fileCount) {
    curState = UpdateState::CheckEnd;
    const AppInfo::RemoteVerCfg offered = AppInfo::Instance().remoteVerCfg;
    updater.OnUpdateCheckEnd(offered.verName, fileCount, totalFileSize, offered.type);
}

void UpdateController::StartUpdateSource() {
    if (curState == UpdateState::Checking || curState == UpdateState::Updateing) return;
    curState = UpdateState::Updateing;
    if (!AppInfo::Instance().IsNeedUpdateDll()) return OnUpdateComplete();

    constexpr size_t LargestModule = 256 << 20;
    const std::string address = AddressOfUpdateFile(UpdatePlaces::CodeModuleFile);
    DMDebug::Log("PackOnlinePath=" + address);
    host.StartRoutine(DMExtend::Send({.address = address,
                                      .headers = {{"Range", "bytes=" + std::to_string(PartialModuleSize()) + "-"}},
                                      .largestAnswer = LargestModule,
                                      .keepsPartialBody = true},
                                     [this](const DMExtend::Reply& reply) { OnCodeModuleReply(reply); }));
}

void UpdateController::OnCodeModuleReply(const DMExtend::Reply& reply) {
    constexpr int WholeFile = 200;
    constexpr int RestOfFile = 206;
    const std::string failure = std::to_string(reply.status) + ":" + reply.error;
    if (reply.status != WholeFile && reply.status != RestOfFile)
        return OnFail(ECode::DownloadResourceBundleFail, failure);

    const bool isSaved = reply.status == WholeFile || PartialModuleSize() == 0
                             ? Engine::Files::Write(PartialModulePath(), reply.body)
                             : Engine::Files::Append(PartialModulePath(), reply.Text());
    if (!isSaved) return OnFail(ECode::SaveResourceBundleFail, PartialModulePath());

    const Engine::Ref<Engine::Component> stillThere = &host;
    completeFileSize += std::ssize(reply.body);
    Engine::Guarded("progress of the update",
                    [this] { updater.OnUpdateProgress(completeFileCount, completeFileSize); });
    if (!stillThere) return;
    if (!reply.error.empty()) return OnFail(ECode::DownloadResourceBundleFail, failure);
    InstallCodeModule();
}

void UpdateController::InstallCodeModule() {
    AppInfo& app = AppInfo::Instance();
    const auto module = Engine::Files::ReadBytes(PartialModulePath());
    if (!module || !Engine::SameLetters(Md5Of(*module), app.remoteDllMD5Hash)) {
        Engine::Files::Delete(PartialModulePath());
        return OnFail(ECode::DownloadResourceBundleFail, "the code module does not match its hash");
    }
    std::string problem;
    if (!Engine::Files::Rename(PartialModulePath(), UpdatePlaces::CodeModulePath(), &problem))
        return OnFail(ECode::SaveResourceBundleFail, problem);
    try {
        AppInfo::SaveLocalVer(UpdatePlaces::PersistentPath(), app.remoteVerCfg.verName);
    } catch (const Engine::Error& error) {
        return OnFail(ECode::SaveResourceBundleFail, error.what());
    }
    ++completeFileCount;
    app.versionName = app.remoteVerCfg.verName;
    app.dllMD5Hash = app.remoteDllMD5Hash;
    OnUpdateComplete();
}

void UpdateController::OnUpdateComplete(std::function<void()> next) {
    // The bundle manager outlives scenes, and so may answer when the host is gone.
    const Engine::Ref<Engine::Component> stillThere = &host;
    ResourceBundleManager::Instance()->InitRecord([this, stillThere, next](bool succeeded) {
        if (!stillThere) return;
        if (!succeeded) return OnFail(ECode::LoadABundleFail, {});
        if (next) return next();
        curState = UpdateState::Complete;
        updater.OnUpdateComplete();
    });
}

void UpdateController::OnFail(ECode code, const std::string& message) {
    DMDebug::LogError(std::string("ECode[") + ECodeNames[static_cast<int>(code)] + "] Msg[" + message + "]");
    curState = UpdateState::Fail;
    updater.OnUpdateFail(code, message);
}

}
