/*
 * Queues downloads by address, moves them on each frame and keeps the finished ones between
 * sessions. A new entry goes into byUrl and loading. LateUpdate moves it to cached when it is
 * done, or to the back of loading after an error. Save stores what is cached and lists the
 * addresses, and Init reads that list back. Init comes first, as it sets the limit and clears all
 * three collections.
 */
#include "ui_toolkit/web/WebCache.h"

#include <algorithm>

#include "core/prefs/UserPrefs.h"
#include "core/util/BuildConfig.h"
#include "engine/base/Error.h"
#include "ui_toolkit/web/WebAssetLoader.h"

namespace Brenvik {

using namespace Engine;

namespace {

// Commas part the stored list, and addresses may have some. They never have a space, which takes their place.
std::string WithoutCommas(std::string address) {
    std::ranges::replace(address, ',', ' ');
    return address;
}
std::string WithCommas(std::string stored) {
    std::ranges::replace(stored, ' ', ',');
    return stored;
}

}

void WebCache::Init(int limit) {
    actionLimit = limit;
    loading.clear();
    byUrl.clear();
    cached.clear();
    if (!Files::MakeFolder(CachePath()) && BuildConfig::IsProdOrDevel())
        throw InvalidOperationError("Cannot create the folder " + CachePath());
    for (const std::string& stored : UserPrefs::GetCollectionAsList(preferencesKey)) Restore(WithCommas(stored));
}

void WebCache::Restore(const std::string& address) {
    if (Find(address)) return;
    const Entry entry = create(CachePath(), address);
    if (!entry->Restore()) return entry->Delete(); // or the next download would never be saved
    byUrl[address] = entry;
    cached.push_back(entry);
}

void WebCache::LateUpdate() {
    using Status = CachedObject::DownloadStatus;
    int budget = actionLimit;
    for (size_t position = 0; budget > 0 && position < loading.size();) {
        // A copy of the pointer, so that the entry outlives its removal from the list.
        const Entry entry = loading[position];
        if (entry->WaitsAfterError()) {
            ++position;
            continue;
        }
        const Status status = entry->Download();
        // After a removal the next entry slides into this place, so the position moves on only
        // past an entry that stays.
        if (status == Status::NotDone)
            ++position;
        else
            loading.Remove(entry);
        if (status == Status::Done) cached.push_back(entry);
        // The same pass meets this entry again at the end of the list, where WaitsAfterError has
        // to hold it back.
        if (status == Status::Error) loading.push_back(entry);
        // An error uses up none of the budget: with a limit of 3, one failure still leaves three
        // other entries their turn.
        if (status == Status::Done || status == Status::NotDone) --budget;
    }
}

void WebCache::Save() {
    std::erase_if(cached, [this](const Entry& entry) { return DropIfExpired(entry); });
    List<std::string> addresses;
    for (const Entry& entry : cached) {
        const std::string stored = WithoutCommas(entry->url);
        // Two entries can have the same address after Load has replaced one. The address is listed
        // once, and only if Store succeeds.
        if (!addresses.Contains(stored) && entry->Store()) addresses.push_back(stored);
    }
    UserPrefs::SetCollection(preferencesKey, addresses);
}

bool WebCache::DropIfExpired(const Entry& entry) {
    if (!entry->HasExpired()) return false;
    entry->Delete();
    // A newer entry may hold the address by now, and that one must stay findable.
    if (Find(entry->url) == entry) byUrl.erase(entry->url);
    return true;
}

WebCache::Entry WebCache::Find(const std::string& address) const {
    const auto found = byUrl.find(address);
    return found == byUrl.end() ? nullptr : found->second;
}

WebCache::Entry WebCache::Preload(const std::string& address, const Downloaded& onDownloaded) {
    if (const Entry known = Find(address)) {
        if (known->IsReady()) onDownloaded(*known);
        return known;
    }
    const Entry entry = create(CachePath(), address);
    entry->onDownloaded.Add(onDownloaded);
    byUrl[address] = entry;
    loading.push_back(entry);
    return entry;
}

bool WebCache::Load(WebAssetLoader& loader, const Downloaded& onDownloaded, const Failed& onError) {
    const Entry known = Find(loader.url);
    if (!known) {
        const Entry entry = Preload(loader.url, onDownloaded);
        if (!onDownloaded) entry->AddLoader(loader);
        entry->onErrorLoading.Add(onError);
        return false;
    }
    known->AddLoader(loader);
    if (known->IsReady()) {
        loader.Show(*known);
        return true;
    }
    // Preload would find the old entry and queue nothing, so that one leaves the map first.
    byUrl.erase(loader.url);
    const Entry fresh = Preload(loader.url, onDownloaded);
    // AddLoader has run above, so the copied list has this loader as well as those that were
    // waiting before.
    if (!onDownloaded) fresh->loaders = known->loaders;
    return false;
}

void WebCache::Remove(WebAssetLoader& loader) {
    if (const Entry known = Find(loader.url)) known->loaders.Remove(&loader);
}

}
