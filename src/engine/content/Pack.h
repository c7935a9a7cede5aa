#pragma once

#include <deque>
#include <optional>
#include <set>
#include <unordered_map>
#include <unordered_set>

#include "engine/content/Content.h"
#include "engine/frame/EarlyWork.h"
#include "engine/registry/Type.h"

namespace Engine {

/// The files of one folder and what was loaded from them. Content is the face that others see.
class Content::Pack {
public:
    struct File {
        std::string name;                // "ui/round.png"
        std::string path;                // "ui/round"
        std::optional<std::string> text; // of one that isn't on the disk

        enum class State : uint8_t { Untouched, Loading, Loaded, Broken } state = State::Untouched;
        EarlyWork<Maker> work;          // up to the point where objects are made
        Ref<Object> root;               // an asset, or the root of a template
        std::vector<Ref<Object>> inner; // assets written inside the file
        std::vector<Ref<Object>> parts; // of a model and the like, which owns them; those that were asked for
        std::unordered_map<std::string, Ref<Object>> ids;
        uint32_t number = 0;        // from 1, in the order of the files
        int holds = 0;              // each by a `Held`
        std::set<File*> needs;      // those it named when it was read, also in places that no registered field shows
        int objects = 0, depth = 0; // of a template, with all that it is made from
        std::vector<std::string> mistakes;

        bool isPlain = false; // see Content::LeaveAsBytes
        bool IsJson() const { return name.ends_with(".json") && !isPlain; }
    };

    explicit Pack(std::string folder);
    ~Pack();
    Pack(const Pack&) = delete;
    Pack& operator=(const Pack&) = delete;

    void Add(std::string name, std::optional<std::string> text = {});
    /// Throws ContentError when it can't be read.
    std::string ReadText(const File& file) const;

    /// For code: what is new is told that it is loaded, and mistakes come to light.
    Object* Load(std::string_view path, const Type* type);
    /// For content that names other content, while a load goes on.
    struct Found {
        Object* object = nullptr;
        File* file = nullptr; // it exists, even if it has no object of that type
    };
    Found Find(std::string_view path, const Type* type);
    void LoadEverything();
    void ReadAhead(std::string_view path);

    /// What a file holds, without loading it: SceneObject for a template; none for a kind that nobody reads.
    const Type* TypeOf(const File& file);

    void Unload(File& file);
    void UnloadUnused();
    File* FileOf(const Object& object); // that an asset or the root of a template came from

    const std::string folder;
    std::deque<File> files; // their addresses never change
    std::unordered_map<std::string_view, File*> byName;
    std::unordered_map<std::string_view, std::vector<File*>> byPath;
    /// The checker keeps what has mistakes and reads on.
    bool checking = false;
    std::unordered_set<const Member*> called; // by content, while checking

    /// Gives a new asset its path, and a name if it has none. The pack owns it from now on.
    static Object* Take(std::unique_ptr<Asset> asset, std::string path);

private:
    static bool CanRead(const File& file);
    void Read(File& file);
    std::function<Maker()> WorkOn(const File& file) const;
    void ReadAhead(File& file) const;
    void Finish(const File* asked);
    static void TellLoaded(File& file);
    static void DropObjects(File& file);
    Object* PartOf(File& file, std::string_view part, const Type* type);

    std::vector<File*> fresh; // loaded, but not told so yet; in the order in which they were finished
    std::vector<File*> loading;
};

/// How files become assets; the same for every pack.
struct ContentReaders {
    struct OfFiles {
        const std::type_info* type;
        Content::Preparer prepare;
    };
    std::unordered_map<std::string, OfFiles> byEnding;
    std::vector<std::pair<const std::type_info*, Content::JsonReader>> ofObjects;
    std::set<std::string> plain;

    static ContentReaders& All();
    const OfFiles* ForFile(std::string_view name) const;
    const Content::JsonReader* ForObject(const Type& type) const;
};

}
