/*
 * Unpacks bundles from memory or disk and reads the manifest that lists a set of them. FromBytes
 * cuts the packed bytes into files by the index on the first line; assets are made from those
 * bytes only when they are asked for. BundleManifest builds on this, as a manifest is itself a
 * file inside a bundle.
 */
#include "partner/update/ResourceBundle.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/content/Pack.h"
#include "engine/values/Json.h"
#include "partner/update/UpdatePlaces.h"

namespace Dromel {

std::unique_ptr<ResourceBundle> ResourceBundle::FromBytes(const Engine::Bytes& bytes) {
    auto next = std::ranges::find(bytes, '\n');
    const Engine::Json index = Engine::Json::TryParse(std::string(bytes.begin(), next));
    if (next == bytes.end() || !index.IsObject()) return nullptr;
    ++next;

    auto bundle = std::make_unique<ResourceBundle>();
    for (const std::string& name : index.Names()) {
        const int64_t size = index[name].AsInt64();
        // Each size is tested against what is left before next moves, so the copy can't run past
        // the end. {"icon.png": 812, "Theme.ogg": 40211} needs 41023 bytes after the line break;
        // bytes beyond that are ignored.
        if (size < 0 || size > bytes.end() - next) return nullptr;
        // The key drops the ending: "icon.png" is found as "icon". Of two names that differ only
        // in their ending, the later one replaces the earlier.
        File& file = bundle->files[name.substr(0, name.rfind('.'))];
        file.name = name;
        file.bytes.assign(next, next + size);
        next += size;
    }
    return bundle;
}

std::unique_ptr<ResourceBundle> ResourceBundle::FromFile(const std::string& path) {
    const auto bytes = Engine::Files::ReadBytes(path);
    return bytes ? FromBytes(*bytes) : nullptr;
}

const Engine::Bytes* ResourceBundle::FindFile(std::string_view name) const {
    const auto found = files.find(name);
    return found == files.end() ? nullptr : &found->second.bytes;
}

std::shared_ptr<Engine::Asset> ResourceBundle::LoadAny(std::string_view name) {
    const auto found = files.find(name);
    if (found == files.end()) return nullptr;
    File& file = found->second;
    const auto* reader = Engine::ContentReaders::All().ForFile(file.name);
    // The asset is made once and then shared. If making it fails, the field stays null, and the
    // next request tries again.
    if (reader && !file.asset) Engine::Guarded(file.name, [&] { file.asset = reader->prepare(file.bytes, name)(); });
    return file.asset;
}

std::optional<BundleManifest> BundleManifest::Of(const ResourceBundle* bundle) {
    // Null is accepted, so In can pass on the result for a file that is absent or broken.
    const Engine::Bytes* file = bundle ? bundle->FindFile("bundlemanifest") : nullptr;
    if (!file) return std::nullopt;
    const Engine::Json list = Engine::Json::TryParse(std::string(file->begin(), file->end()));
    if (!list.IsObject()) return std::nullopt;

    BundleManifest manifest;
    for (const std::string& name : list.Names()) {
        // The names are later appended to folder paths, so a single bad one rejects the whole
        // manifest.
        if (!StaysInFolder(name)) return std::nullopt;
        manifest.hashes[name] = list[name].AsText();
    }
    return manifest;
}

std::optional<BundleManifest> BundleManifest::In(const std::string& folder) {
    return Of(ResourceBundle::FromFile(folder + UpdatePlaces::ManifestFile).get());
}

}
