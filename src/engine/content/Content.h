#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Asset.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/ValueType.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"

namespace Engine {

class FieldReader;

/// The content pack: what artists and designers author, loaded by path without an ending. See docs/content.md.
class Content {
public:
    /// The folder of the pack (`--content`). A missing one throws ContentError.
    static void Open(std::string folder);
    static void Close();
    static const std::string& Folder();

    /// Loaded at once, and the same object for all who name it; none and no error when there is none. It stays for the
    /// rest of the frame; whoever shows it longer than a living object names it keeps it in a `Held`.
    /// A file with mistakes throws ContentError that lists them all with file and place. Where content itself names
    /// such a file, the log tells the mistakes and the reference reads as none. `T` is SceneObject for a template, the
    /// class of one of its root's components, or a class that derives from Asset (also textures, models, clips,
    /// sounds).
    template <class T> static T* Load(std::string_view path) {
        return dynamic_cast<T*>(LoadObject(path, FindType(typeid(T))));
    }
    static Object* LoadObject(std::string_view path, const Type* type = nullptr);

    /// Reads pictures, models and sounds ahead on workers: a later `Load` only makes the objects. "models/" stands for
    /// all in a folder. Other paths are left out. What isn't asked for after all goes with `UnloadUnused`.
    static void ReadAhead(const std::vector<std::string>& paths);
    static bool IsReadingAhead();

    /// Every asset of the pack of that type or derived from it; templates by the class of one of their root's
    /// components.
    static std::vector<Object*> LoadAll(const Type& type, std::string_view folder = {});

    /// A file of the pack as it is, by its full name; a path that leaves the pack is none. Downloads read on their own
    /// thread, so the pack stays open while they run.
    static std::optional<Bytes> Read(std::string_view path);

    /// Drops what nobody holds; weak references to it read as none, and loading it again makes a new one.
    /// A file is held by a `Held`, and while a registered field of a living object, or of held content, names something
    /// in it.
    static void UnloadUnused();
    /// The same a few frames later, in one of its own: a frame that changes the screen has enough to do.
    static void UnloadUnusedSoon();
    static size_t LoadedCount();

    /// How a kind of file becomes an asset: modules say so in their set-up ("png" gives a Texture, "glb" a Model).
    using Reader = std::function<std::unique_ptr<Asset>(const Bytes& file, std::string_view path)>;
    static void AddReader(std::string ending, const std::type_info& type, Reader reader);
    /// The same in two steps: what takes long gives plain data on any thread, and from that the asset is made.
    using Maker = std::function<std::unique_ptr<Asset>()>;
    using Preparer = std::function<Maker(const Bytes& file, std::string_view path)>;
    static void AddPreparer(std::string ending, const std::type_info& type, Preparer preparer);
    /// How objects of a type, assets or components, are read when their fields alone don't say it all (sequences).
    /// `reader` reads values, resolves references and takes mistakes; its `ReadFields` reads the plain fields.
    using JsonReader = std::function<void(const Json& json, Object& object, FieldReader& reader)>;
    static void AddJsonReader(const std::type_info& type, JsonReader reader);

    /// From the next `Open` on, this file or folder ("web/") is only there for `Read`: JSON in it is no content.
    static void LeaveAsBytes(std::string name);

    /// A file that isn't on the disk, as if the pack had it. For tests and tools.
    static void AddFile(std::string name, std::string content);

private:
    friend class ContentReader;
    friend struct ContentReaders;
    friend struct ContentHolds;
    friend class ContentCheck;
    class Pack;
    static std::unique_ptr<Pack>& Current();
};

/// Registers the classes of this folder and gives scenes their content.
void RegisterContent();

}
