#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Asset.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/ValueType.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"

namespace Engine {

/// The content pack: what artists and designers author, loaded by path without an ending. See docs/content.md.
class Content {
public:
    /// The folder of the pack (`--content`). A missing one throws ContentError.
    static void Open(std::string folder);
    static void Close();
    static const std::string& Folder();

    /// Loaded at once, and the same object for all who name it; none and no error when there is none.
    /// A damaged file throws ContentError with file, place and mistake.
    /// `T` is SceneObject for a template, or a class that derives from Asset (also textures, models, clips, sounds).
    template <class T>
    static T* Load(std::string_view path) { return dynamic_cast<T*>(LoadObject(path, FindType(typeid(T)))); }
    static Object* LoadObject(std::string_view path, const Type* type = nullptr);

    /// Every asset of the pack of that type or derived from it; templates by the class of one of their components.
    static std::vector<Object*> LoadAll(const Type& type, std::string_view folder = {});

    /// A file of the pack as it is; a path that leaves the pack is none.
    static std::optional<Bytes> Read(std::string_view path);

    /// Drops a loaded asset; references to it read as none. Loading it again makes a new one.
    static void Unload(Object* asset);
    /// Drops what no field, reference or cache holds.
    static void UnloadUnused();
    static size_t LoadedCount();

    /// How a kind of file becomes an asset: modules say so in their set-up ("png" gives a Texture, "glb" a Model).
    using Reader = std::function<std::unique_ptr<Asset>(const Bytes& file, std::string_view path)>;
    static void AddReader(std::string ending, const std::type_info& type, Reader reader);
    /// How a JSON asset of a registered type is read when its fields alone don't say it all (sequences).
    using JsonReader = std::function<void(const Json& json, Asset& asset, std::string_view path)>;
    static void AddJsonReader(const std::type_info& type, JsonReader reader);

    /// Fills a tree or an asset from JSON text, as from a file of that name. For tests and tools.
    static SceneObject& TemplateFromJson(const Json& json, std::string_view path);
};

/// Reads the whole pack and lists every mistake as "file: place: mistake".
std::vector<std::string> CheckContent(std::string_view folder);

/// An asset held weakly: found again by path once it was dropped.
template <class T>
class AssetReference {
public:
    AssetReference() = default;
    explicit AssetReference(std::string path) : path(std::move(path)) {}
    T* Load() {
        if (!asset) asset = Content::Load<T>(path);
        return asset;
    }
    T* Loaded() const { return asset; }
    void Drop() { asset = nullptr; }
    std::string path;

private:
    Ref<T> asset;
};

}
