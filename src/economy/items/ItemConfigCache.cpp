/*
 * Keeps downloaded item tables in files by type, and fetches new ones on a worker thread. A cached
 * table counts only if its URL matches and its data still has the stored hash; otherwise the
 * lookup returns null. A download is checked against the remote hash, then saved, then handed on.
 * `mapsLock` guards the maps in memory, and a lock per type guards the file. `Init` must run
 * first, since it sets the folder and creates the worker.
 */
#include "economy/items/ItemConfigCache.h"

#include "core/platform/AppPlugin.h"
#include "core/rest/RestCallException.h"
#include "core/rest/ThreadedRestCall.h"
#include "core/threading/ThreadExecutor.h"
#include "core/util/Assert.h"
#include "core/util/CryptoUtils.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

ItemConfigCache::ItemConfigCache() = default;
ItemConfigCache::~ItemConfigCache() = default;

void ItemConfigCache::Init() {
    userAgentName = AppPlugin::UserAgentName();
    persistentFilePath = Files::DataFolder();
    threadExecutor = std::make_unique<ThreadExecutor>("ItemConfigCache");
}

std::shared_ptr<const ItemConfig> ItemConfigCache::TryToGetCachedItems(const std::string& url,
                                                                       const std::string& type) {
    Assert::HasText(url, "url");
    try {
        const Json document = Load(type);
        // A type without a file loads as an empty document, which can't match the non-empty URL,
        // so it is a miss too.
        if (document["u"].AsText() != url) return nullptr;
        auto config = std::make_shared<ItemConfig>();
        config->type = type;
        config->url = url;
        config->data = document["d"];
        config->hash = document["h"].AsText();
        config->clientHash = document["c"].AsText();
        // The raw body isn't stored, so `hash` can't be checked again from the file. `clientHash`
        // can, as it was taken from the parsed data.
        ValidateHash(config->clientHash, CryptoUtils::Sha256(config->data.ToText()));
        return config;
    } catch (const Error& error) {
        bqTracker->AddCdnErrorEvent(type, url, Format("Failed reading cached item config from file {0}", error.what()),
                                    0);
        return nullptr;
    }
}

void ItemConfigCache::DownloadAndCacheItems(const Feedback& feedback, const std::string& url, const std::string& type,
                                            const std::string& remoteHash) {
    Assert::State(threadExecutor != nullptr, "The cache of item configurations has not been started");
    const Feedback onMainThread = ExecutorTaskFeedbackWrapper(feedback);
    // The strings are copied, since the caller's may be gone when the worker runs. `this` is a
    // bare pointer, so the cache must outlive the job.
    threadExecutor->Post([=, this] {
        try {
            onMainThread.OnFinish(Download(url, type, remoteHash));
        } catch (...) {
            onMainThread.OnError(std::current_exception());
        }
    });
}

std::shared_ptr<const ItemConfig> ItemConfigCache::Download(const std::string& url, const std::string& type,
                                                            const std::string& remoteHash) {
    auto config = std::make_shared<ItemConfig>();
    config->type = type;
    config->url = url;

    Stopwatch timer;
    timer.Start();
    const std::string body = FetchGridCacheFromBackend(url);
    config->downloadTimeMs = timer.ElapsedMilliseconds();

    config->data = Json::TryParse(body);
    if (!config->data.Exists()) throw RestCallException("Invalid response body");
    config->clientHash = CryptoUtils::Sha256(config->data.ToText());
    // Taken from the body as it was received, while `clientHash` comes from the parsed data. An
    // extra space between two fields changes this hash but not the other.
    config->hash = CryptoUtils::Sha256(body);
    ValidateHash(remoteHash, config->hash);

    // Comes after the check, so a body with a wrong hash never replaces the cached table.
    Save(type, Json::Object({{"u", url}, {"d", config->data}, {"h", config->hash}, {"c", config->clientHash}}));
    return config;
}

std::string ItemConfigCache::FetchGridCacheFromBackend(const std::string& url) const {
    ThreadedRestCall call(url, userAgentName, TimeSpan::FromMilliseconds(FetchTimeoutMs));
    call.Start();
    call.WaitForResponse();
    call.CheckForError();
    return call.ResponseString();
}

void ItemConfigCache::Save(const std::string& type, const Json& document) {
    Assert::NotNull(document.Exists(), "document", "A null JSON document cannot be saved");
    if (Remembered(type) == document) return;
    const std::lock_guard lock(GetFileLock(type));
    std::string problem;
    if (!Files::Write(GetFilePath(type), document.ToText(), {}, &problem)) throw Error(problem);
    // Remembered only once the file is written, so a failed write leaves the earlier document in
    // memory.
    Remember(type, document);
}

Json ItemConfigCache::Load(const std::string& type) {
    const std::lock_guard lock(GetFileLock(type));
    // The file is looked for before the memory, so a deleted one is a miss even if its document is
    // still remembered.
    if (!Files::Exists(GetFilePath(type))) return {};
    if (Json known = Remembered(type); known.Exists()) return known;
    std::string problem;
    const std::optional<std::string> text = Files::ReadText(GetFilePath(type), &problem);
    if (!text) throw Error(problem);
    Json document = Json::Parse(*text);
    Remember(type, document);
    return document;
}

void ItemConfigCache::ValidateHash(const std::string& expected, const std::string& actual) {
    // An empty expected hash skips the check, and case doesn't count: "AB12" matches "ab12".
    if (!expected.empty() && ToLower(expected) != ToLower(actual)) throw Error("Invalid hash");
}

std::mutex& ItemConfigCache::GetFileLock(const std::string& type) {
    const std::lock_guard lock(mapsLock);
    // The first use of a type creates its mutex. The reference is used after `mapsLock` is
    // released, so the map must not move its elements when it grows.
    return fileLocks[type];
}

Json ItemConfigCache::Remembered(const std::string& type) {
    const std::lock_guard lock(mapsLock);
    // An unknown type gets an empty entry here, which `Load` takes as not remembered.
    return cachedItems[type];
}

void ItemConfigCache::Remember(const std::string& type, const Json& document) {
    const std::lock_guard lock(mapsLock);
    cachedItems[type] = document;
}

}
