/*
 * Keeps the files of a content folder and turns them into engine objects on demand. Find looks up
 * a path, has Read load the files that are still untouched, and PartOf picks the wanted object out
 * of them; content that names other content uses Find while the outer file is still being read.
 * What was read waits in fresh until Load or LoadEverything calls Finish, which drops broken files
 * and tells the others that they are loaded. UnloadUnused marks objects with file numbers and
 * unloads the files that nothing reaches.
 */
#include "engine/content/Pack.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/content/ContentReader.h"
#include "engine/registry/References.h"
#include "engine/registry/Registry.h"

namespace Engine {

// Files that load one another go deeper with each; a pack that does so without end must not end the program.
constexpr size_t MostFilesInsideOneAnother = 100;

ContentReaders& ContentReaders::All() {
    static ContentReaders readers;
    return readers;
}

// The ending is what follows the last dot, in its exact case: "ui/round.png" looks up "png".
// Without a dot, npos + 1 wraps to 0 and the whole name is looked up.
const ContentReaders::OfFiles* ContentReaders::ForFile(std::string_view name) const {
    auto found = byEnding.find(std::string(name.substr(name.rfind('.') + 1)));
    return found == byEnding.end() ? nullptr : &found->second;
}

const Content::JsonReader* ContentReaders::ForObject(const Type& type) const {
    for (const Type* at = &type; at; at = at->Base())
        for (auto& [info, reader] : ofObjects)
            if (*info == at->Info()) return &reader;
    return nullptr;
}

Content::Pack::Pack(std::string from) : folder(std::move(from)) {
    if (folder.empty()) return;
    namespace fs = std::filesystem;
    if (!fs::is_directory(folder)) throw ContentError(folder + ": there is no such content folder");
    std::vector<std::string> names;
    for (auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
            names.push_back(entry.path().lexically_relative(folder).generic_string());
    // The directory iterator promises no order; sorting gives the same names the same numbers and
    // order of loading everywhere.
    std::sort(names.begin(), names.end());
    for (std::string& name : names) Add(std::move(name));
}

Content::Pack::~Pack() {
    for (File& file : files) Unload(file);
}

void Content::Pack::Add(std::string name, std::optional<std::string> text) {
    if (byName.contains(name)) throw ArgumentError("the pack has a file " + name);
    File& file = files.emplace_back();
    file.name = std::move(name);
    file.path = file.name.substr(0, file.name.rfind('.'));
    file.text = std::move(text);
    file.number = static_cast<uint32_t>(files.size());
    file.isPlain = std::ranges::any_of(ContentReaders::All().plain,
                                       [&](const std::string& plain) { return file.name.starts_with(plain); });
    // Both maps are keyed by views into the file's own strings, so name and path must not change
    // from here on, and the File must not move; a deque keeps its elements in place when it grows
    // at the end.
    byName[file.name] = &file;
    // What is authored goes before what it is made of: "round.json" may be a sprite with "round.png" as its texture.
    auto& together = byPath[file.path];
    together.insert(file.IsJson() ? together.begin() : together.end(), &file);
}

template <class Text> static Text ReadWhole(const std::string& place) {
    std::ifstream stream(place, std::ios::binary | std::ios::ate);
    // The stream opens at its end, so tellg is the size. For a file that didn't open it is -1,
    // which becomes 0, and the check after the read then throws.
    Text text(static_cast<size_t>(std::max<std::streamoff>(stream.tellg(), 0)), '\0');
    stream.seekg(0).read(reinterpret_cast<char*>(text.data()), std::ssize(text));
    if (!stream) throw ContentError("can't be read");
    return text;
}

std::string Content::Pack::ReadText(const File& file) const {
    return file.text ? *file.text : ReadWhole<std::string>(folder + "/" + file.name);
}

/// Workers see neither the pack nor the file, which may be gone before they are done.
std::function<Content::Maker()> Content::Pack::WorkOn(const File& file) const {
    // Everything is captured by value, the reader's function included. The ending must have a
    // reader, which the callers check first.
    return [prepare = ContentReaders::All().ForFile(file.name)->prepare, path = file.path, text = file.text,
            place = folder + "/" + file.name] {
        return prepare(text ? Bytes(text->begin(), text->end()) : ReadWhole<Bytes>(place), path);
    };
}

void Content::Pack::ReadAhead(std::string_view path) {
    if (path.ends_with('/')) {
        for (File& file : files)
            if (file.name.starts_with(path)) ReadAhead(file);
    } else if (const auto together = byPath.find(path.substr(0, path.find('#'))); together != byPath.end()) {
        for (File* file : together->second) ReadAhead(*file);
    }
}

void Content::Pack::ReadAhead(File& file) const {
    if (file.state != File::State::Untouched || file.work || file.IsJson()) return;
    if (ContentReaders::All().ForFile(file.name)) file.work = EarlyWork<Maker>(WorkOn(file));
}

const Type* Content::Pack::TypeOf(const File& file) {
    if (file.root) return &file.root->GetType();
    if (file.isPlain) return nullptr;
    if (!file.IsJson()) {
        auto* reader = ContentReaders::All().ForFile(file.name);
        return reader ? FindType(*reader->type) : nullptr;
    }
    const Json json = Json::TryParse(ReadText(file));
    return json.Has("type") ? Registry::Find(json["type"].AsText()) : FindType(typeid(SceneObject));
}

void Content::Pack::Read(File& file) {
    auto mistake = [&](const std::string& what) { file.mistakes.push_back(file.name + ": " + what); };
    // Refused before it enters loading, so the early return needs no pop; it still goes into
    // fresh, so that Finish treats it like other broken files.
    if (loading.size() >= MostFilesInsideOneAnother) {
        mistake("too many files name one another to get here");
        file.state = File::State::Broken;
        return fresh.push_back(&file);
    }
    // Find reads only untouched files, so a file that names itself through others is met in this
    // state and isn't read again.
    file.state = File::State::Loading;
    loading.push_back(&file);
    try {
        if (file.IsJson()) {
            ContentReader(*this, file).ReadFile(Json::Parse(ReadText(file)));
        } else if (auto* reader = ContentReaders::All().ForFile(file.name)) {
            const Maker make = file.work ? file.work.Take() : WorkOn(file)();
            auto asset = make();
            if (asset)
                file.root = Take(std::move(asset), file.path);
            else
                mistake("can't be read as a " + FindType(*reader->type)->GetName());
        }
    } catch (const std::exception& error) {
        mistake(error.what());
    }
    loading.pop_back();
    file.state = file.mistakes.empty() ? File::State::Loaded : File::State::Broken;
    // A file that was read on behalf of this one has finished earlier, so it stands before it in
    // fresh and is told first.
    fresh.push_back(&file);
}

// Tries in turn an id written in the file, the root itself, a component of a template's root and a
// part of an asset. Null means that none of them fits the name and type.
Object* Content::Pack::PartOf(File& file, std::string_view part, const Type* type) {
    Object* root = file.root;
    if (!part.empty())
        if (auto found = file.ids.find(std::string(part)); found != file.ids.end()) {
            root = found->second;
            part = {};
        }
    if (!root) return nullptr;
    if (part.empty() && (!type || root->GetType().Is(*type))) return root;
    if (auto* object = dynamic_cast<SceneObject*>(root)) return part.empty() ? object->GetComponent(*type) : nullptr;
    auto* asset = dynamic_cast<Asset*>(root);
    Object* found = asset && type ? asset->FindPart(part, *type) : nullptr;
    // Each part is listed once, however often it is asked for; FileOf and UnloadUnused use the
    // list to tell whose it is.
    if (!found || std::find(file.parts.begin(), file.parts.end(), found) != file.parts.end()) return found;
    file.parts.push_back(found);
    // The part "run" of the file path "walker" gets the path "walker#run". A part that already has
    // a path keeps it.
    if (auto* named = dynamic_cast<Asset*>(found); named && named->path.empty())
        named->path = file.path + (part.empty() ? "" : "#" + std::string(part));
    return found;
}

Content::Pack::Found Content::Pack::Find(std::string_view path, const Type* type) {
    // "walker#run.animevent" may be a file of its own, beside the model that "walker#run" is a part of.
    auto together = byPath.find(path);
    std::string_view part;
    if (const size_t hash = path.find('#'); together == byPath.end() && hash != path.npos) {
        together = byPath.find(path.substr(0, hash));
        part = path.substr(hash + 1);
    }
    if (together == byPath.end()) return {};
    Found result;
    for (File* file : together->second) {
        if (file->state == File::State::Untouched && CanRead(*file)) Read(*file);
        // The first file is kept so that the caller knows the path exists, but a broken one
        // replaces it, so that Load can report its mistakes.
        if (!result.file || file->state == File::State::Broken) result.file = file;
        if (Object* found = PartOf(*file, part, type)) return {found, file};
    }
    return result;
}

Object* Content::Pack::Load(std::string_view path, const Type* type) {
    Found found = Find(path, type);
    // Inside a running load, Finish is left to the outermost call, since the files around this one
    // are still incomplete.
    if (loading.empty()) Finish(found.file);
    if (!found.file) return nullptr;
    // Finish may have deleted found.object along with its broken file; throwing keeps that pointer
    // from being returned.
    if (found.file->state == File::State::Broken && !checking) {
        std::string all;
        for (auto& mistake : found.file->mistakes) all += (all.empty() ? "" : "\n") + mistake;
        throw ContentError(all);
    }
    return found.object;
}

bool Content::Pack::CanRead(const File& file) { return file.IsJson() || ContentReaders::All().ForFile(file.name); }

void Content::Pack::LoadEverything() {
    for (File& file : files)
        if (file.state == File::State::Untouched && CanRead(file)) Read(file);
    Finish(nullptr);
}

void Content::Pack::Finish(const File* asked) {
    // A handler may load more content and fill fresh again, so the list is taken out first and the
    // loop goes on until nothing new appears.
    while (!fresh.empty()) {
        const std::vector<File*> files = std::exchange(fresh, {});
        auto dropBroken = [&](File& file) {
            if (file.state != File::State::Broken || checking) return;
            if (&file != asked)
                for (auto& mistake : file.mistakes) Log::Error(mistake);
            DropObjects(file);
        };
        // Broken files of this round are dropped before any file is told, so that handlers don't
        // work with their objects.
        for (File* file : files) dropBroken(*file);
        for (File* file : files) {
            if (file->state != File::State::Loaded) continue;
            try {
                TellLoaded(*file);
            } catch (const std::exception& error) {
                file->mistakes.push_back(file->name + ": " + error.what());
                file->state = File::State::Broken;
                dropBroken(*file);
            }
        }
    }
}

static void TellTemplateLoaded(SceneObject& object) {
    // Size and child count are asked anew at each step, since a handler may add components or
    // children; those added at the end are told too.
    for (size_t i = 0; i < object.Components().size(); ++i) object.Components()[i]->WhenContentLoaded();
    Transform& transform = object.GetTransform();
    for (int i = 0; i < transform.ChildCount(); ++i) TellTemplateLoaded(transform.Child(i).GetObject());
}

void Content::Pack::TellLoaded(File& file) {
    for (auto& asset : file.inner)
        if (asset) static_cast<Asset&>(*asset).WhenLoaded();
    if (auto* object = dynamic_cast<SceneObject*>(file.root.Get()))
        TellTemplateLoaded(*object);
    else if (file.root)
        static_cast<Asset&>(*file.root).WhenLoaded();
}

Object* Content::Pack::Take(std::unique_ptr<Asset> asset, std::string path) {
    // The name is taken before path is moved away: "ui/round" gives "round", "walker#run" gives
    // "run", and a path without either sign gives itself.
    if (asset->name.empty()) asset->name = path.substr(path.find_last_of("/#") + 1);
    asset->path = std::move(path);
    return asset.release();
}

void Content::Pack::DropObjects(File& file) {
    delete file.root.Get();
    // Parts are only forgotten, not deleted, because the root owns them.
    for (auto& asset : file.inner) delete asset.Get();
    file.root = nullptr;
    file.inner.clear();
    file.parts.clear();
    file.ids.clear();
}

void Content::Pack::Unload(File& file) {
    DropObjects(file);
    file.state = File::State::Untouched;
    file.holds = file.objects = file.depth = 0;
    file.mistakes.clear();
}

Content::Pack::File* Content::Pack::FileOf(const Object& object) {
    if (auto* component = dynamic_cast<const Component*>(&object)) return FileOf(component->GetObject());
    if (auto* asset = dynamic_cast<const Asset*>(&object)) {
        auto together = byPath.find(std::string_view(asset->path).substr(0, asset->path.find('#')));
        if (together == byPath.end()) return nullptr;
        for (File* file : together->second)
            for (auto* list : {&file->inner, &file->parts})
                if (file->root == &object || std::find(list->begin(), list->end(), &object) != list->end()) return file;
        return nullptr;
    }
    for (File& file : files) // a model's template is a part of it
        if (file.root == &object || std::ranges::find(file.parts, &object, &Ref<Object>::Get) != file.parts.end())
            return &file;
    return nullptr;
}

// Works as mark and sweep over whole files: an object without a mark belongs to no file and counts
// as living, and whatever file it reaches is held. Files that name only one another aren't reached
// and go together.
void Content::Pack::UnloadUnused() {
    // Whose are all these objects? Each is marked with the number of its file, from 1.
    Object::ForEach([](Object& object) { object.Mark() = 0; });
    const auto ownTemplate = [](auto& self, SceneObject& object, uint32_t number) -> void {
        object.Mark() = number;
        for (auto& component : object.Components()) component->Mark() = number;
        for (Transform* child : object.GetTransform().Children()) self(self, child->GetObject(), number);
    };
    const Type* const templates = FindType(typeid(SceneObject));
    for (File& file : files) {
        const uint32_t number = file.number;
        if (!file.root) continue;
        if (auto* asset = dynamic_cast<Asset*>(file.root.Get())) {
            asset->Mark() = number;
            asset->EachOwned([&](Object& part) { part.Mark() = number; });
        }
        // PartOf may add the template to file.parts, so this comes before the loop that marks the
        // parts.
        if (auto* tree = dynamic_cast<SceneObject*>(PartOf(file, {}, templates))) // a model has one too
            ownTemplate(ownTemplate, *tree, number);
        for (auto* list : {&file.inner, &file.parts})
            for (auto& each : *list)
                if (each) each->Mark() = number;
    }

    // What code holds, what living objects name, and what those name in turn.
    std::vector<bool> held(files.size() + 1);
    std::vector<uint32_t> unseen;
    const auto hold = [&](uint32_t file) {
        // Number 0 stands for an object of no file. A file already held isn't queued twice, so
        // cycles come to an end.
        if (!file || held[file]) return;
        held[file] = true;
        unseen.push_back(file);
    };
    const ReferenceVisitor holdTarget = [&](AnyRef& reference) {
        if (Object* target = reference.Target()) hold(target->Mark());
    };
    const Type& assets = *FindType(typeid(Asset));
    const auto holdWhatItNames = [&](Object& object) {
        EachReference(object.GetType(), &object, holdTarget);
        if (object.GetType().Is(assets))
            static_cast<Asset&>(object).EachNeeded([&](Object& needed) { hold(needed.Mark()); });
    };
    for (const File& file : files)
        if (file.holds > 0) hold(file.number);
    struct OfFile {
        Object* object;
        size_t next; // of the same file, from 1
    };
    // One list per file is threaded through this vector, and 0 ends a list. With A of file 3, B of
    // file 5 and C of file 3, first[3] is 3, C's next is 1 and A's next is 0.
    std::vector<OfFile> content;
    std::vector<size_t> first(files.size() + 1);
    Object::ForEach([&](Object& object) {
        if (!object.Mark()) return holdWhatItNames(object);
        content.push_back({&object, first[object.Mark()]});
        first[object.Mark()] = content.size();
    });
    while (!unseen.empty()) {
        const uint32_t file = unseen.back();
        unseen.pop_back();
        for (size_t i = first[file]; i != 0; i = content[i - 1].next) holdWhatItNames(*content[i - 1].object);
        for (const File* needed : files[file - 1].needs) hold(needed->number);
    }

    for (File& file : files) {
        if (file.work.IsDone()) file.work = {};
        // Broken files keep their state, so a later Load throws the same mistakes without reading
        // them again.
        if (file.state == File::State::Loaded && !held[file.number]) Unload(file);
    }
}

}
