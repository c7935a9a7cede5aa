/*
 * Keeps the installed version and hash beside those that the update service offers, and tells
 * whether they differ. Init reads the local version file; GetRemoteConfig then finds the resource
 * address and the offered version, and GetRemoteDllMD5Hash uses that address, so it has to come
 * later. Once an update is in place, SaveLocalVer writes the new line, which the next start reads.
 */
#include "partner/update/AppInfo.h"

#include "engine/objects/Component.h"
#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/update/DMExtend.h"
#include "partner/update/UpdateBehaviour.h"
#include "partner/update/UpdatePlaces.h"

namespace Dromel {

namespace {

std::optional<AppInfo>& TheAppInfo() { return PartnerContext::Get<std::optional<AppInfo>>(); }

/// Without the zeros at its end, so that versions compare as lists do.
std::optional<std::vector<int>> NumbersOfVersion(const std::string& version) {
    std::vector<int> numbers;
    for (const std::string& part : Engine::Split(version, '.')) {
        const auto number = Engine::ParseInt(part);
        // One bad part spoils the whole version: "1.0.beta" gives no list at all, and IsNeedUpdate
        // then says no.
        if (!number || *number < 0) return std::nullopt;
        numbers.push_back(*number);
    }
    while (!numbers.empty() && numbers.back() == 0) numbers.pop_back();
    // "1.0.10" gives {1, 0, 10}, which is above {1, 0, 3} although the text sorts below it.
    // "1.2.0" and "1.2" both give {1, 2}. "0.0" gives the empty list, which is above nothing.
    return numbers;
}

}

void AppInfo::Init() {
    if (TheAppInfo())
        throw Engine::InvalidOperationError("AppInfo is singleton, use AppInfo.Instance to get instance.");
    TheAppInfo().emplace();
    // With updates off no file is read, and the defaults "0.1" and "none" stay.
    if (!UpdateManager::DisableUpdate()) Instance().initLocal();
}

AppInfo& AppInfo::Instance() {
    if (!TheAppInfo())
        throw Engine::InvalidOperationError("UpdateBehaviour never use, need to be extends and add by component");
    return *TheAppInfo();
}

void AppInfo::initLocal() {
    // The persistent folder comes first, because installed updates write their version file there;
    // the packaged file serves until then.
    std::string path = UpdatePlaces::PersistentPath() + UpdatePlaces::VersionFile;
    if (!Engine::Files::Exists(path)) path = UpdatePlaces::Instance().packagedPath + UpdatePlaces::VersionFile;
    const std::string line = Engine::Files::ReadText(path).value_or("");
    if (Engine::IsBlank(line)) throw Engine::InvalidOperationError("serious error! cann't find ver!");
    const auto parts = Engine::Split(line, ',');
    versionName = Engine::Trim(parts[0]);
    // Without a hash both hashes keep "none", so they still match.
    if (parts.size() < 2) return;
    dllMD5Hash = Engine::Trim(parts[1]);
    // Until the server answers, the remote hash equals the local one. IsNeedUpdateDll then says
    // no, and SaveLocalVer keeps the installed hash.
    remoteDllMD5Hash = dllMD5Hash;
}

void AppInfo::SaveLocalVer(const std::string& root, const std::string& version) {
    const std::string line = version + "," + Instance().remoteDllMD5Hash + "\n";
    std::string problem;
    if (!Engine::Files::Write(root + UpdatePlaces::VersionFile, line, {}, &problem)) throw Engine::Error(problem);
}

// Two requests in a row: the first answer is the address of the resources as plain text, and the
// second fetches "config" below it. The callbacks keep this object and the host by reference, so
// both must outlive the requests.
void AppInfo::GetRemoteConfig(Engine::Component& host, Done done) {
    using Engine::Http::EscapeForUrl;
    const TrackSdkConfig& ids = ChannelInfo::Instance().trackSdkConfig;
    const std::string address =
        Engine::Format("{0}?app_id={1}&platform_id={2}&version={3}", UpdatePlaces::Instance().versionConfigUrl,
                       EscapeForUrl(ids.app_id), EscapeForUrl(ids.platform_id), EscapeForUrl(versionName));
    DMDebug::Log("url=" + address);
    host.StartRoutine(DMExtend::Get(address, [this, &host, done](const DMExtend::Reply& place) {
        if (!place.Text().starts_with("http")) return done(place.error);
        remoteResUrl = Engine::Trim(place.Text()) + "/";
        DMDebug::Log("RemoteResUrl===" + remoteResUrl);
        host.StartRoutine(DMExtend::Get(remoteResUrl + "config", [this, done](const DMExtend::Reply& config) {
            if (!config.body.empty()) ReadRemoteVerCfg(config.Text());
            done(config.error);
        }));
    }));
}

void AppInfo::ReadRemoteVerCfg(const std::string& text) {
    DMDebug::Log("Remoteconfig===" + text);
    const Engine::Json told = Engine::Json::TryParse(text);
    const auto read = [&told](std::string_view name, std::string& field) {
        if (told.Has(name)) field = told[name].AsText();
    };
    // Resetting first lets a field that is absent from the answer fall back to its default instead
    // of keeping the value of an earlier answer.
    remoteVerCfg = {};
    read("fullVer", remoteVerCfg.fullVer);
    read("fullUrl", remoteVerCfg.fullUrl);
    read("verName", remoteVerCfg.verName);
    read("type", remoteVerCfg.type);
    read("ext", remoteVerCfg.ext);
}

// Needs remoteResUrl, which GetRemoteConfig sets. An answer without a comma leaves the remote hash
// as it was.
void AppInfo::GetRemoteDllMD5Hash(Engine::Component& host, Done done) {
    host.StartRoutine(
        DMExtend::Get(remoteResUrl + UpdatePlaces::VersionFile, [this, done](const DMExtend::Reply& reply) {
            const auto parts = Engine::Split(reply.Text(), ',');
            if (parts.size() < 2) return done(reply.error);
            const std::string hash = Engine::Trim(parts[1]);
            // It becomes the name of a file.
            if (hash != dllMD5Hash && !IsHexadecimal(hash)) return done("the hash is not hexadecimal");
            remoteDllMD5Hash = hash;
            done({});
        }));
}

bool AppInfo::IsNeedUpdate() const {
    const auto remote = NumbersOfVersion(remoteVerCfg.verName);
    const auto local = NumbersOfVersion(versionName);
    // Vectors compare number by number from the left, and only a greater remote version counts, so
    // an older one on the server never triggers an update.
    return remote && local && *remote > *local;
}

bool AppInfo::IsNeedUpdateDll() const {
    DMDebug::Log("dllMD5Hash=" + dllMD5Hash + ",RemoteDllMD5Hash=" + remoteDllMD5Hash);
    return dllMD5Hash != remoteDllMD5Hash;
}

}
