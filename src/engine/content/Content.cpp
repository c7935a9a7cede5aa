#include "engine/content/Content.h"

#include "engine/base/Log.h"
#include "engine/content/Held.h"
#include "engine/content/Pack.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneCalls.h"
#include "engine/registry/Class.h"

namespace Engine {

std::unique_ptr<Content::Pack>& Content::Current() {
    // Never destroyed: by then the objects of its assets would be gone.
    static auto* pack = new std::unique_ptr<Pack>(new Pack(""));
    return *pack;
}

static int framesOfUnloading = 0; // none: nobody has asked

void Content::Open(std::string folder) {
    Current() = std::make_unique<Pack>(std::move(folder));
    framesOfUnloading = 0; // the last pack's
}

void Content::Close() { Current() = std::make_unique<Pack>(""); }
const std::string& Content::Folder() { return Current()->folder; }

Object* Content::LoadObject(std::string_view path, const Type* type) { return Current()->Load(path, type); }

std::vector<Object*> Content::LoadAll(const Type& type, std::string_view folder) {
    std::vector<Object*> all;
    const bool ofTemplate = type.Is(*FindType(typeid(Component)));
    for (Pack::File& file : Current()->files) {
        if (!file.path.starts_with(folder)) continue;
        const Type* held = Current()->TypeOf(file);
        if (!held || !(held->Is(type) || (ofTemplate && held->Info() == typeid(SceneObject)))) continue;
        if (Object* found = LoadObject(file.path, &type)) all.push_back(found);
    }
    return all;
}

std::optional<Bytes> Content::Read(std::string_view path) {
    auto found = Current()->byName.find(path); // only what was there when the pack was opened, so none leads out of it
    if (found == Current()->byName.end()) return std::nullopt;
    try {
        const std::string text = Current()->ReadText(*found->second);
        return Bytes(text.begin(), text.end());
    } catch (const ContentError& error) {
        Log::Error(found->second->name + ": " + error.what());
        return std::nullopt;
    }
}

Object* ContentHolds::Find(std::string_view path, const Type* type) { return Content::LoadObject(path, type); }

void ContentHolds::Add(Object* asset) {
    if (Content::Pack::File* file = asset ? Content::Current()->FileOf(*asset) : nullptr) ++file->holds;
}

void ContentHolds::Remove(Object* asset) {
    Content::Pack::File* file = asset ? Content::Current()->FileOf(*asset) : nullptr;
    if (file && file->holds > 0) --file->holds;
}

void Content::UnloadUnused() { Current()->UnloadUnused(); }

// The screen changes first, and then unloading has a frame of its own: both take long.
constexpr int FramesOfAChange = 5;

void Content::UnloadUnusedSoon() { framesOfUnloading = FramesOfAChange; }

static void UnloadIfDue() {
    if (framesOfUnloading == 0) return;
    if (--framesOfUnloading == 0) Content::UnloadUnused();
}

size_t Content::LoadedCount() {
    auto& files = Current()->files;
    return static_cast<size_t>(std::count_if(files.begin(), files.end(), [](auto& file) { return file.root; }));
}

void Content::ReadAhead(const std::vector<std::string>& paths) {
    for (const std::string& path : paths) Current()->ReadAhead(path);
}

bool Content::IsReadingAhead() {
    return std::ranges::any_of(Current()->files, [](const Pack::File& file) { return !file.work.IsDone(); });
}

void Content::AddReader(std::string ending, const std::type_info& type, Reader reader) {
    AddPreparer(std::move(ending), type, [reader = std::move(reader)](const Bytes& file, std::string_view path) {
        return [reader, file, path = std::string(path)] { return reader(file, path); };
    });
}

void Content::AddPreparer(std::string ending, const std::type_info& type, Preparer preparer) {
    ContentReaders::All().byEnding[std::move(ending)] = {&type, std::move(preparer)};
}

void Content::AddJsonReader(const std::type_info& type, JsonReader reader) {
    ContentReaders::All().ofObjects.emplace_back(&type, std::move(reader));
}

void Content::LeaveAsBytes(std::string name) { ContentReaders::All().plain.insert(std::move(name)); }

void Content::AddFile(std::string name, std::string content) { Current()->Add(std::move(name), std::move(content)); }

/// A scene is a template at the root of the pack whose children are the scene's roots. One without a file starts empty.
static void FillSceneFromContent(const std::string& name) {
    auto* scene = Content::Load<SceneObject>(name);
    if (!scene) return;
    for (Transform* child : scene->GetTransform().Children()) Instantiate(child->GetObject());
}

void RegisterContent() {
    Class<Asset, Object>("Asset").Property("name", &Asset::Name, &Asset::SetName);
    SceneCalls::SetSceneSource(FillSceneFromContent);
    Frame::OnCollect().Add(Callback<>(UnloadIfDue));
}

}
