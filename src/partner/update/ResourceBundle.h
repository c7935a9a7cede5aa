#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/objects/Asset.h"
#include "engine/storage/Files.h"

namespace Dromel {

/// Pictures, sounds, models and plain files, packed into one file: a line of JSON that gives the name and the size of
/// each, {"icon.png": 812, "Theme.ogg": 40211}, and then their bytes in that order.
class ResourceBundle {
public:
    /// None for bytes of another form.
    static std::unique_ptr<ResourceBundle> FromBytes(const Engine::Bytes& bytes);
    static std::unique_ptr<ResourceBundle> FromFile(const std::string& path);

    /// The file of that name, which is given without its ending. None if there is none.
    const Engine::Bytes* FindFile(std::string_view name) const;
    /// The bundle owns the asset. None if it is missing, broken, or of another type.
    template <class T> T* LoadAsset(std::string_view name) { return dynamic_cast<T*>(LoadAny(name).get()); }
    /// The same, for an asset that outlives its bundle.
    template <class T> std::shared_ptr<T> ShareAsset(std::string_view name) {
        return std::dynamic_pointer_cast<T>(LoadAny(name));
    }

private:
    struct File {
        std::string name; // with its ending
        Engine::Bytes bytes;
        std::shared_ptr<Engine::Asset> asset;
    };

    std::shared_ptr<Engine::Asset> LoadAny(std::string_view name);

    std::map<std::string, File, std::less<>> files;
};

/// The bundles of a set, each with the hash of its content. It is the file "bundlemanifest" of the set's main bundle:
/// {"music/theme": "9e107d9d372bb6826bd81d3542a419d6"}.
struct BundleManifest {
    std::map<std::string, std::string> hashes;

    /// None for a bundle without a manifest, and for a manifest with a name that would leave its folder.
    static std::optional<BundleManifest> Of(const ResourceBundle* bundle);
    /// The manifest of the set in that folder.
    static std::optional<BundleManifest> In(const std::string& folder);

    bool Has(const std::string& name) const { return hashes.contains(name); }
    bool Has(const std::string& name, const std::string& hash) const { return Has(name) && hashes.at(name) == hash; }
};

}
