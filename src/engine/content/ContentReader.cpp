/*
 * Turns one parsed JSON file into a data asset or a tree of scene objects, noting mistakes and
 * reading on where it can. Assets with ids come first; then the file is read either as one asset
 * or as a template in two passes, MakeObject for the tree and FillObject for the fields. Both
 * passes must walk the JSON in the same order, because the first appends to `objects` and the
 * second takes from it by `next`, with a null for whatever couldn't be made. References found
 * while filling are resolved against `self`, `root` and `file.ids`, or against the pack.
 */
#include "engine/content/ContentReader.h"

#include "engine/content/AuthoredCall.h"
#include "engine/objects/Copying.h"
#include "engine/objects/SceneCalls.h"
#include "engine/registry/Registry.h"
#include "engine/values/Numbers.h"

namespace Engine {
namespace {

// A few small files that place one another could make more objects than there is memory, or a tree too deep to walk.
constexpr int MostObjectsOfTemplate = 100'000, MostDepthOfTemplate = 200;

// The capital first letter alone tells a component's key from a field of the transform, so
// "Image:2" counts as one and so does a misspelt class.
bool NamesComponent(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }
bool NamesObjectBelow(std::string_view key) { return key.starts_with("./"); }
// Keys that FillObject must not take for fields of the transform. Those starting with "//" are
// remarks and are skipped by both passes.
bool IsOwnOfObject(std::string_view key) {
    return key == "name" || key == "id" || key == "tag" || key == "layer" || key == "active" || key == "from" ||
           key == "children" || key.starts_with("//");
}

/// "./a:Image:2" is the second Image of "./a".
struct Choice {
    std::string_view what;
    const Type* type = nullptr;
    int number = 1;

    // Works from the right: "./a:Image:2" first loses ":2", which sets the number, then ":Image",
    // which sets the type, and leaves "./a". In "./a:2" there is only a number, and it then counts
    // components of the type the reader wants.
    explicit Choice(std::string_view text) : what(text) {
        size_t colon = what.rfind(':');
        if (auto read = colon == what.npos ? std::nullopt : ParseInt(what.substr(colon + 1))) {
            number = *read;
            what = what.substr(0, colon);
            colon = what.rfind(':');
        }
        // Text after the colon that names no registered type stays in the path, so an object's
        // name may hold a colon.
        if (colon != what.npos && (type = Registry::Find(what.substr(colon + 1)))) what = what.substr(0, colon);
    }
};

// Counts from 1 in the order of the components. With `exactly`, derived classes don't count;
// without it they do. A number of 0 or less finds nothing, as the countdown never meets 0.
Component* NthComponent(const SceneObject& object, const Type& type, int number, bool exactly) {
    for (auto& component : object.Components()) {
        const Type& own = component->GetType();
        if ((exactly ? &own == &type : own.Is(type)) && --number == 0) return component.get();
    }
    return nullptr;
}

// The root has depth 1, so a child's depth is its parent's plus 1.
int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (const Transform* at = &object.GetTransform(); at; at = at->Parent()) ++depth;
    return depth;
}

/// Follows the path as far as it goes.
std::string MissingChild(const SceneObject& from, std::string_view path) {
    // Meant for a path that Find has already failed on. For "a/b/c" with an "a" but no "b" in it,
    // the walk stops at "a" and the mistake names "b", with the children of "a" as suggestions.
    const Transform* at = &from.GetTransform();
    std::string_view name;
    for (;;) {
        name = path.substr(0, path.find('/'));
        Transform* next = at->Find(name);
        // The size check ends the walk at the last name, where no slash follows that could be cut
        // off.
        if (!next || name.size() == path.size()) break;
        at = next;
        path.remove_prefix(name.size() + 1);
    }
    std::vector<std::string_view> names;
    for (Transform* each : at->Children()) names.push_back(each->Name());
    return QuoteJson(at->Name()) + " has no child " + QuoteJson(name) + DidYouMean(name, names);
}

// Adds to `count` and raises `depth`, so both must start at 0. `level` is the depth the object
// will have where the copy goes, not the one it has now.
void Measure(const SceneObject& object, int level, int& count, int& depth) {
    ++count;
    depth = std::max(depth, level);
    for (Transform* child : object.GetTransform().Children()) Measure(child->GetObject(), level + 1, count, depth);
}

}

// The place comes from the Place objects alive at the moment, so a mistake must be noted while the
// one for its key is still in scope.
void ContentReader::Mistake(std::string_view what) {
    const std::string place = PlaceText();
    file.mistakes.push_back(file.name + ": " + (place.empty() ? "" : place + ": ") + std::string(what));
}

void ContentReader::ReadFile(const Json& json) {
    if (!json.IsObject()) return Mistake("should be an object");
    // Goes through the members and not the file's own object, as a root asset is known by the
    // file's path without an id.
    for (const std::string& name : json.Names()) MakeNamedAssets(json[name]);
    if (json.Has("type")) {
        if (Asset* asset = MakeAsset(json, *FindType(typeid(Asset)), file.path)) {
            file.root = asset;
            ReadObject(json, *asset);
        }
        return;
    }
    // MakeObject sets `root` before it makes the parts, so a tree that is half built when
    // something throws can still be handed to the file.
    try {
        MakeObject(json, nullptr);
    } catch (...) {
        file.root = root; // to be dropped with the file
        throw;
    }
    // Must be set before the fields are filled, so that the file already has the tree if filling
    // throws. It is null if the root couldn't be made; FillObject then finds the null in `objects`
    // and does nothing.
    file.root = root;
    FillObject(json);
}

// Assets ------------------------------------------------------------------------------------------------------------

/// Assets with an id are made first, so that any place of the file can name them.
void ContentReader::MakeNamedAssets(const Json& json) {
    if (json.IsObject() && json["id"].IsText() && json["type"].IsText()) {
        const Type* type = Registry::Find(json["type"].AsText());
        if (type && type->Is(*FindType(typeid(Asset)))) {
            const std::string id = json["id"].AsText();
            // The first thing keeps the id. Returning here also leaves out assets nested in the
            // second one.
            if (file.ids.contains(id)) return Mistake("two things have the id " + QuoteJson(id));
            // The asset is only made here. Its fields are read when ReadReference comes to the
            // place where it is written, by which time the other ids are known.
            if (Asset* asset = MakeAsset(json, *type, file.path + "#" + id)) {
                file.inner.push_back(asset);
                file.ids[id] = asset;
            }
        }
    }
    // Also goes into an asset just made, since assets can be written inside one another.
    if (json.IsObject() || json.IsArray())
        for (int i = 0; i < json.Count(); ++i) MakeNamedAssets(json[i]);
}

Asset* ContentReader::MakeAsset(const Json& json, const Type& base, const std::string& path) {
    const Type* type = ReadType(json, base);
    if (!type) return nullptr;
    if (!type->CanMake()) {
        Mistake("name a \"type\" of " + type->GetName() + " that can be made");
        return nullptr;
    }
    // The cast needs `base` to be Asset or a class derived from it, which the callers see to. The
    // unique_ptr owns the asset until the pack takes it over.
    std::unique_ptr<Asset> made(static_cast<Asset*>(type->Make()));
    return static_cast<Asset*>(Content::Pack::Take(std::move(made), path));
}

void ContentReader::ReadObject(const Json& json, Object& object) {
    // A reader registered for the type replaces the plain reading of fields altogether.
    if (auto* reader = ContentReaders::All().ForObject(object.GetType()))
        (*reader)(json, object, *this);
    else
        ReadFields(json, object.GetType(), &object);
}

// Templates ---------------------------------------------------------------------------------------------------------

bool ContentReader::CountObjects(int count, int depth) {
    // The count runs over the whole file, copies included, and refused objects stay in it. With
    // 99,999 counted, a copy of 2 objects makes 100,001 and is refused, and so is each object
    // after it.
    file.objects += count;
    if (file.objects <= MostObjectsOfTemplate && depth <= MostDepthOfTemplate) return true;
    Mistake(file.objects > MostObjectsOfTemplate ? "too many objects" : "the tree is too deep");
    return false;
}

// Settles the transform's class before the object is made, because it can't be changed later. A
// transform named in the JSON wins wherever it stands; otherwise the parent's class is the start,
// and a component that needs another one replaces it.
const Type& ContentReader::TransformTypeOf(const Json& json, SceneObject* parent) {
    const Type& plain = *FindType(typeid(Transform));
    const Type* result = parent ? &parent->GetTransform().GetType() : &plain;
    for (const std::string& key : json.Names()) {
        const Type* type = NamesComponent(key) ? Registry::Find(key) : nullptr;
        if (type && type->Is(plain)) return *type;
        if (type && type->TransformType() && !result->Is(*type->TransformType())) result = type->TransformType();
    }
    return *result;
}

SceneObject* ContentReader::CopyOf(const std::string& path, int depth) {
    Place here(*this, "from");
    const Type& type = *FindType(typeid(SceneObject));
    using State = Content::Pack::File::State;
    // Looked up before resolving, to tell a broken or circular template apart from one that isn't
    // there. If A is made from B and B from A, the second finds the first still loading.
    const Content::Pack::File* source = pack.Find(path, &type).file;
    if (source && source->state == State::Broken) {
        Mistake(QuoteJson(path) + " has mistakes");
        return nullptr;
    }
    if (source && source->state == State::Loading) {
        Mistake("goes round in a circle: " + QuoteJson(path) + " needs this file");
        return nullptr;
    }
    // Also adds the template's file to what this file needs.
    auto* original = static_cast<SceneObject*>(ResolveInPack(path, type));
    if (!original) return nullptr;
    // Measured before copying, so that a copy over the limits is never made. Under a parent at
    // depth 3, `depth` is 4, and a template of two levels reaches 5.
    int count = 0, deepest = 0;
    Measure(*original, depth, count, deepest);
    return CountObjects(count, deepest) ? &CopyLoose(*original) : nullptr;
}

SceneObject* ContentReader::MakeObject(const Json& json, SceneObject* parent) {
    // The slot is taken before anything can fail, since FillObject uses one up for each JSON
    // object, made or not.
    const size_t place = objects.size();
    objects.push_back(nullptr);
    if (!json.IsObject()) {
        Mistake("should be an object");
        return nullptr;
    }

    const int depth = parent ? DepthOf(*parent) + 1 : 1;
    const bool copied = json.Has("from");
    SceneObject* object = nullptr;
    if (copied)
        object = CopyOf(json["from"].AsText(), depth);
    else if (CountObjects(1, depth))
        object = &SceneCalls::CreateLoose({}, TransformTypeOf(json, parent));
    if (!object) return nullptr;
    objects[place] = object;

    if (!parent) {
        root = object;
        // "ui/Shop" gives "Shop"; without a slash rfind gives npos, and adding 1 makes that 0, so
        // the whole path is used. A "name" in the JSON replaces it in MakeParts.
        object->SetName(file.path.substr(file.path.rfind('/') + 1));
    } else {
        // Has to come before MakeParts, because the depth of the children is found by walking up
        // the parents. A copy keeps its template's layer, while a new object takes its parent's
        // until "layer" says otherwise.
        SceneCalls::Enter(*object, &parent->GetTransform());
        if (!copied) object->layer = parent->layer;
    }
    MakeParts(json, *object);
    // Done after the parts, when the components are there. The one at index 1 gives a nameless
    // object its name, so an object with a single component stays nameless.
    if (object->Name().empty() && object->Components().size() > 1)
        object->SetName(object->Components()[1]->GetType().GetName());
    return object;
}

// Runs for new objects, for copies and for objects named by "./" keys. Existing components are
// kept and missing ones added; their fields wait for FillObject.
void ContentReader::MakeParts(const Json& json, SceneObject& object) {
    for (int i = 0; i < json.Count(); ++i) {
        const std::string& key = json.NameAt(i);
        Place here(*this, key);
        if (NamesComponent(key)) {
            FindComponent(key, object, true);
        } else if (key == "name") {
            std::string name;
            Read(json[i], name);
            object.SetName(name);
        } else if (key == "id") {
            std::string id;
            Read(json[i], id);
            // Objects share the ids with assets, and emplace leaves the first owner in place.
            if (!file.ids.emplace(id, &object).second) Mistake("two things have the id " + QuoteJson(id));
        } else if (key == "tag") {
            Read(json[i], object.tag);
        } else if (key == "layer") {
            // Read into a local, so that a number out of range leaves the object's layer as it
            // was.
            int layer = object.layer;
            Read(json[i], layer);
            if (layer >= 0 && layer < 32)
                object.layer = layer;
            else
                Mistake("should be 0 to 31");
        } else if (key == "active") {
            bool active = true;
            Read(json[i], active);
            object.SetActive(active);
        } else if (key == "children") {
            for (int n = 0; n < json[i].Count(); ++n) {
                Place child(*this, n);
                MakeObject(json[i][n], &object);
            }
        }
    }
    // A second loop, because a "./" key may name a child that "children" makes further down in the
    // same JSON.
    for (int i = 0; i < json.Count(); ++i) {
        if (!NamesObjectBelow(json.NameAt(i))) continue;
        Place here(*this, json.NameAt(i));
        // "./" starts at `self`. It is set again each time round, as MakeParts for an object below
        // moves it.
        self = &object;
        auto* below = static_cast<SceneObject*>(ResolveInTemplate(json.NameAt(i), *FindType(typeid(SceneObject))));
        if (below && !json[i].IsObject()) {
            Mistake("should be an object");
            below = nullptr;
        }
        if (below && json[i].Has("from")) {
            Mistake("only a new object can be made from a template");
            below = nullptr;
        }
        // Pushed even when null, to keep the slots in step with FillObject.
        objects.push_back(below);
        if (below) MakeParts(json[i], *below);
    }
}

// Finds by exact class, so "Image" never means a class derived from it. With `make`, a missing
// component is added or the reason against it noted; without it the result is just null, since the
// first pass has noted the mistake.
Component* ContentReader::FindComponent(std::string_view key, SceneObject& object, bool make) {
    const size_t colon = key.find(':');
    // "Image" means 1 and "Image:2" means 2. A number that can't be read becomes 0, which finds
    // nothing and adds nothing.
    const int number = colon == key.npos ? 1 : ParseInt(key.substr(colon + 1)).value_or(0);
    const Type* type = Registry::Find(key.substr(0, colon));
    const Type& base = *FindType(typeid(Component));
    if (type && !type->Is(base)) type = nullptr;
    Component* found = type ? NthComponent(object, *type, number, true) : nullptr;
    if (found || !make) return found;

    if (!type) {
        std::vector<std::string_view> names;
        for (const Type* each : Registry::All())
            if (each->Is(base) && each->CanMake()) names.push_back(each->GetName());
        const std::string meant = DidYouMean(key.substr(0, colon), names);
        Mistake("there is no such component" + (meant.empty() ? ", is its class's Register called?" : meant));
    } else if (type->Is(*FindType(typeid(Transform)))) {
        // Reached when the object has a transform of another class, for example a copy whose
        // template settled it.
        Mistake("the object has a " + object.GetTransform().GetType().GetName() + ", which can't be changed");
    } else if (!type->CanMake()) {
        Mistake(type->GetName() + " only is a base of others");
    } else if (number != 1 && !NthComponent(object, *type, number - 1, true)) {
        // Numbers can't leave gaps: "Image:3" needs a second Image already there, be it from the
        // template or from an earlier key.
        Mistake("there is no " + type->GetName() + " before it");
    } else {
        return &object.AddComponent(*type);
    }
    return nullptr;
}

void ContentReader::FillObject(const Json& json) {
    // Advances even for a null. Nothing below a null has slots, so returning at once keeps the
    // order.
    SceneObject* object = objects[next++];
    if (!object) return;
    const Type& transform = object->GetTransform().GetType();
    for (int i = 0; i < json.Count(); ++i) {
        const std::string& key = json.NameAt(i);
        // Set for each key, because filling the children leaves `self` at one of them, and paths
        // and calls would start from there.
        self = object;
        Place here(*this, key);
        if (NamesComponent(key)) {
            if (Component* component = FindComponent(key, *object, false)) ReadObject(json[i], *component);
        } else if (key == "children") {
            for (int n = 0; n < json[i].Count(); ++n) {
                Place child(*this, n);
                FillObject(json[i][n]);
            }
        } else if (!IsOwnOfObject(key) && !NamesObjectBelow(key)) {
            // Keys left over are fields of the transform, written directly in the object. Fields
            // that are `liveOnly` are refused like unknown ones and aren't suggested.
            const Member* field = transform.FindField(key);
            if (field && !field->liveOnly) {
                ReadField(json[i], *field, &object->GetTransform());
            } else {
                std::vector<std::string_view> names{"name", "id", "tag", "layer", "active", "from", "children"};
                transform.EachField([&](const Member& each) {
                    if (!each.liveOnly) names.push_back(each.name);
                });
                Mistake("an object with a " + transform.GetName() + " has no such member" + DidYouMean(key, names));
            }
        }
    }
    // Comes after the children, as in MakeParts; any other order would give the objects each
    // other's fields.
    for (int i = 0; i < json.Count(); ++i) {
        if (!NamesObjectBelow(json.NameAt(i))) continue;
        Place here(*this, json.NameAt(i));
        FillObject(json[i]);
    }
}

// References --------------------------------------------------------------------------------------------------------

void ContentReader::ReadReference(const Json& json, const ValueType& type, AnyRef& at) {
    const Type* wanted = type.GetType();
    if (!wanted) return Mistake(type.Name() + " isn't registered");
    if (json.IsNull()) {
        at = AnyRef();
    } else if (json.IsText()) {
        // Empty text means no reference, like null, and isn't looked up.
        at = AnyRef(json.AsText().empty() ? nullptr : Resolve(json.AsText(), *wanted));
    } else if (json.IsObject() && wanted->Is(*FindType(typeid(Asset)))) {
        // An asset that is written where it is used.
        const std::string id = json["id"].AsText();
        // An asset with an id was usually made by MakeNamedAssets and only needs its fields now.
        // One without an id is made here and can't be named from elsewhere.
        auto known = file.ids.find(id);
        Object* asset = known == file.ids.end() ? nullptr : known->second.Get();
        if (!asset) {
            asset = MakeAsset(json, *wanted, id.empty() ? "" : file.path + "#" + id);
            if (!asset) return;
            file.inner.push_back(asset);
            if (!id.empty()) file.ids[id] = asset;
        }
        // An asset found by id was made by its own type, without regard to what this field wants.
        if (!asset->GetType().Is(*wanted)) return Mistake("should be a " + wanted->GetName());
        // The reference is set before the fields are read, so mistakes inside the asset don't
        // leave it empty.
        at = AnyRef(asset);
        ReadObject(json, *asset);
    } else {
        Mistake("should name a " + wanted->GetName());
    }
}

Object* ContentReader::Resolve(const std::string& text, const Type& wanted) {
    // The first character decides: ".", "/" and "#" stay in this file, anything else is a path in
    // the pack. CopyOf goes to the pack directly, so "from" never means an object of the same
    // file.
    const bool inTemplate = text[0] == '.' || text[0] == '/' || text[0] == '#';
    return inTemplate ? ResolveInTemplate(text, wanted) : ResolveInPack(text, wanted);
}

Object* ContentReader::ResolveInTemplate(std::string_view text, const Type& wanted) {
    const Choice choice(text);
    std::string_view path = choice.what;
    SceneObject* object = nullptr;
    if (path[0] == '#') {
        // All that follows "#" is the id, so "#a/b" looks for the id "a/b" and not for a child.
        // "#a:Image" still works, as Choice has already taken the type off.
        const std::string id(path.substr(1));
        auto found = file.ids.find(id);
        if (found == file.ids.end() || !found->second) {
            std::vector<std::string_view> names;
            for (auto& [each, named] : file.ids) names.push_back(each);
            Mistake("nothing here has the id " + QuoteJson(id) + DidYouMean(id, names));
            return nullptr;
        }
        // An asset ends the search here. A scene object goes on, as one of its components may be
        // wanted.
        object = dynamic_cast<SceneObject*>(found->second.Get());
        if (!object) {
            if (found->second->GetType().Is(wanted)) return found->second;
            Mistake(QuoteJson(text) + " is no " + wanted.GetName());
            return nullptr;
        }
        path = {};
    } else if (!root) {
        Mistake(QuoteJson(text) + " names an object, which only a template has");
        return nullptr;
    } else if (path[0] == '/') {
        object = root;
        path.remove_prefix(1);
    } else {
        object = self;
        // Each round takes one "." or ".." with its slash. "../../b" goes up twice and leaves "b"
        // for Find, "./a" stays and leaves "a", and ".a" is no path. Going above the top gives
        // null, which ends the loop.
        while (object && path.starts_with('.')) {
            const bool up = path.starts_with("..");
            path.remove_prefix(up ? 2 : 1);
            if (up) object = object->GetTransform().Parent() ? &object->GetTransform().Parent()->GetObject() : nullptr;
            if (path.starts_with('/'))
                path.remove_prefix(1);
            else if (!path.empty()) {
                Mistake(QuoteJson(text) + " is no path");
                return nullptr;
            }
        }
        if (!object) {
            Mistake(QuoteJson(text) + " leads out of the template");
            return nullptr;
        }
    }
    if (!path.empty()) {
        Transform* found = object->GetTransform().Find(path);
        if (!found) {
            Mistake(MissingChild(*object, path));
            return nullptr;
        }
        object = &found->GetObject();
    }

    // A type in the text narrows what is wanted: "/Panel:Image" fits a field for any Component,
    // but not one for an unrelated class.
    const Type& type = choice.type ? *choice.type : wanted;
    if (!type.Is(wanted)) {
        Mistake(type.GetName() + " is no " + wanted.GetName());
        return nullptr;
    }
    // The object itself comes before its components, so where any Object is wanted, "/Panel" gives
    // the scene object.
    if (object->GetType().Is(type)) return object;
    // Derived classes count here, unlike in FindComponent, since a field for a base class can hold
    // them.
    Component* component = NthComponent(*object, type, choice.number, false);
    if (!component)
        Mistake(QuoteJson(object->Name()) + " has no " + type.GetName() +
                (choice.number > 1 ? " with that number" : ""));
    return component;
}

Object* ContentReader::ResolveInPack(std::string_view text, const Type& wanted) {
    const Content::Pack::Found found = pack.Find(text, &wanted);
    if (found.object) {
        file.needs.insert(found.file);
        return found.object;
    }
    const std::string name = QuoteJson(text);
    using State = Content::Pack::File::State;
    // The file's state picks the message. If it is broken nothing is added, as its own mistakes
    // are noted with that file.
    if (!found.file) {
        std::vector<std::string_view> names;
        for (auto& [path, files] : pack.byPath) names.push_back(path);
        Mistake("there is no " + name + DidYouMean(text, names));
    } else if (found.file->state == State::Loading) {
        Mistake("goes round in a circle: " + name + " needs this file");
    } else if (found.file->state == State::Untouched) {
        Mistake("nothing reads files like " + found.file->name);
    } else if (found.file->state == State::Loaded) {
        Mistake(name + " has no " + wanted.GetName());
    } // else its own mistakes tell more
    return nullptr;
}

void ContentReader::ReadCall(const Json& json, AuthoredCall& call) {
    if (!json.IsObject() && !json.IsText())
        return Mistake(R"(should be a call: "Close" or {"target": "/Panel", "call": "Open", "argument": 1})");
    for (const std::string& key : json.Names())
        if (key != "target" && key != "call" && key != "argument" && !key.starts_with("//"))
            Mistake("a call has no " + QuoteJson(key));

    // Without a target the call goes to the object whose fields are being read. In an asset `self`
    // is null, so a target must be given.
    Object* target = self;
    if (json.Has("target")) {
        Place here(*this, "target");
        target = Resolve(json["target"].AsText(), *FindType(typeid(Object)));
        if (!target) return;
    }
    if (!target) return Mistake("a call in an asset needs a target");

    // "Close", or "Shop.Close" when several components have one.
    std::string name = json.IsText() ? json.AsText() : json["call"].AsText();
    // "Shop.Close" gives the owner Shop and the name "Close". Without a dot, or with an
    // unregistered class before it, the name stays whole and no owner is asked for.
    const Type* owner = Registry::Find(std::string_view(name).substr(0, name.find('.')));
    if (owner && name.find('.') != name.npos)
        name = name.substr(name.find('.') + 1);
    else
        owner = nullptr;

    // The object comes first, then its components in order, and the first with a fitting call is
    // taken. An owner in the name passes over the others.
    std::vector<Object*> candidates{target};
    if (auto* object = dynamic_cast<SceneObject*>(target))
        for (auto& component : object->Components()) candidates.push_back(component.get());
    std::vector<std::string_view> names;
    for (Object* candidate : candidates) {
        const Type& type = candidate->GetType();
        if (owner && !type.Is(*owner)) continue;
        // Without an argument a call that takes none is preferred, then one that takes one, whose
        // argument stays empty. With an argument only the latter fits.
        const Member* member = json.Has("argument") ? nullptr : type.FindCall(name, size_t(0));
        if (!member) member = type.FindCall(name, 1);
        if (!member || !member->boxedCall) {
            // Goes up through the bases to gather inherited calls too, for the suggestion if no
            // candidate fits.
            for (const Type* at = &type; at; at = at->Base())
                for (const Member& each : at->Members())
                    if (each.role == Member::Role::Call) names.push_back(each.name);
            continue;
        }
        call = {candidate, name, {}};
        if (json.Has("argument")) {
            Place here(*this, "argument");
            // An argument in the JSON means that the member was found by asking for one argument,
            // so index 0 exists.
            const ValueType& wanted = *member->signature->arguments[0];
            // Holds a value of the argument's own type, so that it is read and checked like a
            // field before it becomes a Value.
            Holder value(wanted);
            Read(json["argument"], wanted, value.Get());
            call.argument = ToValue(wanted, value.Get());
        }
        return NoteCall(*member);
    }
    Mistake(QuoteJson(target->Name()) + " has no call " + QuoteJson(name) +
            (json.Has("argument") ? " with an argument" : "") + DidYouMean(name, names));
}

}
