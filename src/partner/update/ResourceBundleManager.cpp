/*
 * Finds resource bundles in the packaged or the persistent folder, loads them and counts the users
 * of the dynamic ones. InitRecord comes first: it installs downloaded files that wait in the
 * temporary folder, and then Index notes where the newest copy of each bundle lies. The loading
 * methods look up that index through PathOf and put bundles into a static or a dynamic list.
 * Finding a dynamic bundle adds a use, and the unload methods take one away, so callers have to
 * balance the two.
 */
#include "partner/update/ResourceBundleManager.h"

#include <algorithm>
#include <filesystem>

#include "engine/sound/Sound.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Text.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/update/AppInfo.h"
#include "partner/update/UpdateBehaviour.h"
#include "partner/update/UpdatePlaces.h"

namespace Dromel {

namespace {

void LogUnknownBundle(const std::string& name) { DMDebug::LogError("cann't find Bundle：" + name); }
void LogBrokenBundle(const std::string& name) { DMDebug::LogError("cann't conver to ResourceBundle：" + name); }

/// Throws if a file can't be moved.
void MoveAllFiles(const std::filesystem::path& from, const std::filesystem::path& to) {
    namespace fs = std::filesystem;
    if (!fs::exists(from)) return;
    // The names are gathered before the first move, because moving files during the walk could
    // upset the iterator. Paths stay relative, so "music/theme" keeps its subfolder, and a file
    // already at the target is replaced.
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(from))
        if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(from));
    for (const fs::path& file : files) {
        fs::create_directories((to / file).parent_path());
        fs::rename(from / file, to / file);
    }
}

}

bool LoadedBundleInfo::Release() {
    // A count of 0 is left alone and never drops below zero. From 2, the first call returns false,
    // and the second frees the bundle and returns true.
    if (count == 0 || --count > 0) return false;
    resourceBundle.reset();
    return true;
}

void ResourceBundleManager::InitRecord(Done done) {
    // Installing comes before indexing, so that Index reads the manifest that has just been moved.
    // If the move fails, no index is made.
    if (!InstallWaitingFiles()) return done(false);
    if (UpdateManager::DisableUpdate()) return done(true);
    StartRoutine(Index(std::move(done)));
}

bool ResourceBundleManager::InstallWaitingFiles() {
    if (Engine::Preferences::GetInt(InstallReadyKey, 0) != 1) return true;
    bool isMoved = false;
    try {
        // If a move throws, the flag stays 1 and the next start tries again. Files already moved
        // have left the temporary folder, so only the rest remain to be done.
        MoveAllFiles(UpdatePlaces::TemporaryPath(), UpdatePlaces::PersistentPath());
        Engine::Preferences::SetInt(InstallReadyKey, 0);
        // Set once the files are in place: a failure in the lines below is logged, but the result
        // is still true.
        isMoved = true;
        Engine::Preferences::Save();
        // Version and hash come from the remote side of AppInfo, so the server's config has to be
        // read before this runs.
        AppInfo::SaveLocalVer(UpdatePlaces::PersistentPath(), AppInfo::Instance().remoteVerCfg.verName);
    } catch (const std::exception& error) {
        DMDebug::LogError(std::string("move update file fail - ") + error.what());
    }
    return isMoved;
}

Engine::Routine ResourceBundleManager::Index(Done done) {
    co_await Engine::NextFrame();
    const auto packaged = BundleManifest::In(UpdatePlaces::Instance().packagedPath).value_or(BundleManifest());
    // Without a manifest in the persistent folder the packaged one counts as the newest, and all
    // bundles then come from the package.
    const auto newest = BundleManifest::In(UpdatePlaces::PersistentPath()).value_or(packaged);
    allBundleInfo.clear();
    // A bundle is persistent unless the package has it with the same hash. If the package lists
    // a:1 and b:2 and the newest manifest a:1, b:3 and c:4, then a is read from the package, b and
    // c from the persistent folder.
    for (const auto& [name, hash] : newest.hashes) allBundleInfo.push_back({name, !packaged.Has(name, hash)});
    done(true);
}

std::optional<std::string> ResourceBundleManager::PathOf(const std::string& name) const {
    const auto info = std::ranges::find(allBundleInfo, name, &ResourceBundleInfo::name);
    if (info == allBundleInfo.end()) return std::nullopt;
    return (info->isPersistent ? UpdatePlaces::PersistentPath() : UpdatePlaces::Instance().packagedPath) + name;
}

void ResourceBundleManager::LoadStaticABundles(Names names, Done done) {
    if (UpdateManager::DisableUpdate()) return done(true);
    StartRoutine(LoadList(std::move(names), std::move(done), &staticBundleList));
}

// Changes the caller's list: afterwards it holds only the names that still had to be loaded. With
// a and b loaded and b and c wanted, a loses one use, b stays as it is, and names ends as just c.
void ResourceBundleManager::LoadDynamicABundles(Names& names, Done done) {
    if (UpdateManager::DisableUpdate()) return done(true);
    ReleaseDynamic([&names](const std::string& name) { return std::ranges::count(names, name) == 0; });
    for (const LoadedBundleInfo& loaded : dynamicBundleList) std::erase(names, loaded.name);
    if (names.empty()) return done(true);
    StartRoutine(LoadList(names, std::move(done), &dynamicBundleList));
}

// Reads at most one bundle per frame. A name that isn't in the index is logged and skipped, but a
// broken bundle ends the whole list with false; the bundles read before it stay in the target.
Engine::Routine ResourceBundleManager::LoadList(Names names, Done done, LoadedBundles* target) {
    assetLoadProgress = 0;
    for (size_t i = 0; i < names.size(); ++i) {
        const auto path = PathOf(names[i]);
        if (!path) {
            LogUnknownBundle(names[i]);
            continue;
        }
        co_await Engine::NextFrame();
        auto bundle = ResourceBundle::FromFile(*path);
        // Counts positions in the list: after the second of four names it is 0.5.
        assetLoadProgress = static_cast<float>(i + 1) / static_cast<float>(names.size());
        if (!bundle) {
            LogBrokenBundle(names[i]);
            done(false);
            co_return;
        }
        target->push_back({names[i], std::move(bundle)});
    }
    done(true);
}

Engine::Routine ResourceBundleManager::LoadMusic(std::string folder, std::string musicName,
                                                 std::function<void(std::shared_ptr<Engine::Sound>)> done) {
    // The bundle's name is in lower case, while the sound inside keeps its own spelling: "music"
    // and "Theme" lead to the bundle "music/theme" and the file "Theme" in it.
    const std::string name = folder + "/" + Engine::ToLower(musicName);
    const auto path = PathOf(name);
    if (!path) {
        LogUnknownBundle(name);
        done(nullptr);
        co_return;
    }
    co_await Engine::NextFrame();
    const auto bundle = ResourceBundle::FromFile(*path);
    if (!bundle) LogBrokenBundle(name);
    // The bundle goes away at the end of this routine and enters no list, so the sound has to be
    // shared to live on.
    done(bundle ? bundle->ShareAsset<Engine::Sound>(musicName) : nullptr);
}

ResourceBundle* ResourceBundleManager::FindInDynamicList(const std::string& name) {
    const auto loaded = std::ranges::find(dynamicBundleList, name, &LoadedBundleInfo::name);
    if (loaded == dynamicBundleList.end()) return nullptr;
    // Every successful find counts as a use, so the caller owes one release for it.
    loaded->Retain();
    return loaded->resourceBundle.get();
}

// Only a hit in the dynamic list is counted; static bundles are handed out without a count.
ResourceBundle* ResourceBundleManager::FindBundle(const std::string& name) {
    if (ResourceBundle* bundle = FindInDynamicList(name)) return bundle;
    const auto loaded = std::ranges::find(staticBundleList, name, &LoadedBundleInfo::name);
    return loaded == staticBundleList.end() ? nullptr : loaded->resourceBundle.get();
}

ResourceBundle* ResourceBundleManager::FindResourceByAll(const std::string& name) {
    if (ResourceBundle* bundle = FindInDynamicList(name)) return bundle;
    const auto path = PathOf(name);
    auto bundle = path ? ResourceBundle::FromFile(*path) : nullptr;
    if (!bundle) return nullptr;
    // The 1 is the use of this caller. The file is read at once, within the call. The returned
    // pointer stays valid when the list grows, since the list holds only a pointer to the bundle.
    dynamicBundleList.push_back({name, std::move(bundle), 1});
    return dynamicBundleList.back().resourceBundle.get();
}

// The same search one frame later; the bundle handed to the callback carries a use as well.
Engine::Routine ResourceBundleManager::FindResourceByAll(std::string name, std::function<void(ResourceBundle*)> done) {
    co_await Engine::NextFrame();
    done(FindResourceByAll(name));
}

ResourceBundle* ResourceBundleManager::FindOrComplain(const std::string& name) {
    ResourceBundle* bundle = FindResourceByAll(name);
    if (!bundle) DMDebug::LogError("no find ResourceBundle：" + name);
    return bundle;
}

// Takes one use from each bundle that is meant. Those left without content are erased in a second
// pass, as erasing inside the loop would break it. Pointers to a freed bundle, and to assets that
// only it owned, are then invalid.
void ResourceBundleManager::ReleaseDynamic(const std::function<bool(const std::string& name)>& isMeant) {
    for (LoadedBundleInfo& loaded : dynamicBundleList)
        if (isMeant(loaded.name)) loaded.Release();
    std::erase_if(dynamicBundleList, [](const LoadedBundleInfo& loaded) { return !loaded.resourceBundle; });
}

// Takes one use from every dynamic bundle, whether or not someone still holds it: a count of 1
// frees the bundle, a count of 3 becomes 2.
void ResourceBundleManager::UnloadUnusedABundle() {
    ReleaseDynamic([](const std::string&) { return true; });
}

void ResourceBundleManager::UnloadResourceBundles(const Names& names) {
    // A name that is listed twice still costs the bundle only one use.
    ReleaseDynamic([&names](const std::string& name) { return std::ranges::count(names, name) > 0; });
}

void ResourceBundleManager::ClearBundle() {
    // Routines stop first, so that a load still under way can't add bundles to the emptied lists.
    // Its callback is then never called.
    StopRoutines();
    UnloadStatic();
    UnloadDynamic();
}

}
