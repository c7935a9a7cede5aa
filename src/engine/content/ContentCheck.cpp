#include "engine/content/ContentCheck.h"

#include "engine/content/Pack.h"
#include "engine/registry/FieldReader.h"
#include "engine/registry/References.h"
#include "engine/registry/Registry.h"

namespace Engine {
namespace {

struct Looks {
    std::vector<std::pair<const std::type_info*, ContentCheck::Look>> looks;
    std::vector<std::pair<const std::type_info*, ContentCheck::Names>> names;
};
Looks& AllLooks() {
    static Looks looks;
    return looks;
}

bool IsOf(const Object& object, const std::type_info& info) {
    const Type* type = FindType(info);
    return type && object.GetType().Is(*type);
}

}

void ContentCheck::Add(const std::type_info& type, Look look) { AllLooks().looks.emplace_back(&type, std::move(look)); }
void ContentCheck::AddNames(const std::type_info& type, Names names) {
    AllLooks().names.emplace_back(&type, std::move(names));
}

void ContentCheck::Mistake(std::string_view what) {
    // Many may use another file and meet the same mistake in it, which is told once.
    if (const auto other = pack.byName.find(what.substr(0, what.find(": "))); other != pack.byName.end()) {
        auto& known = other->second->mistakes;
        if (std::find(known.begin(), known.end(), what) == known.end()) known.emplace_back(what);
        return;
    }
    auto& at = pack.files[file];
    at.mistakes.push_back(at.name + ": " + (place.empty() ? "" : place + ": ") + std::string(what));
}

void ContentCheck::NoteCall(std::string method) { calledByName.insert(std::move(method)); }

std::vector<std::string> ContentCheck::Run(std::string folder) {
    auto pack = std::make_unique<Content::Pack>(std::move(folder));
    pack->checking = true;
    // Code that loads content on the way gets it from this pack.
    struct Swapped {
        std::unique_ptr<Content::Pack> before;
        ~Swapped() { Content::Current() = std::move(before); }
    } swapped{std::exchange(Content::Current(), std::move(pack))};

    ContentCheck check(*Content::Current());
    check.pack.LoadEverything();
    check.LookAtFiles();
    check.LookForCalls();
    std::vector<std::string> mistakes;
    for (auto& file : check.pack.files) mistakes.insert(mistakes.end(), file.mistakes.begin(), file.mistakes.end());
    // What only follows from another file's mistake goes with that.
    const auto follows = [](const std::string& mistake) {
        return mistake.ends_with(" has mistakes") || mistake.ends_with("an empty reference was used");
    };
    if (!std::ranges::all_of(mistakes, follows)) std::erase_if(mistakes, follows);
    // A misspelt name or a missing comma is a cause for certain, often of many others: a terminal ends on it.
    std::ranges::stable_partition(mistakes, [](const std::string& mistake) {
        return mistake.find(", did you mean ") == mistake.npos && mistake.find(": line ") == mistake.npos;
    });
    return mistakes;
}

void ContentCheck::LookAtFiles() {
    for (file = 0; file < pack.files.size(); ++file) {
        auto& at = pack.files[file];
        for (auto* other : pack.byPath[at.path])
            if (other->name < at.name && at.root && other->root && at.root->GetType().Is(other->root->GetType()))
                Mistake(other->name + " has the same path");
        if (auto* object = dynamic_cast<SceneObject*>(at.root.Get()))
            LookAtTemplate(*object);
        else if (at.root)
            LookAt(*at.root);
        for (size_t i = 0; i < at.inner.size(); ++i) {
            place = at.inner[i]->Name();
            LookAt(*at.inner[i]);
            place.clear();
        }
    }
}

void ContentCheck::LookAtTemplate(SceneObject& object) {
    const std::string above = place;
    if (object.GetTransform().Parent()) place += "/" + object.Name();
    LookAt(object);
    for (auto& component : object.Components()) {
        present.emplace(&component->GetType(), pack.files[file].name + ": " + (place.empty() ? "/" : place));
        LookAt(*component);
    }
    for (Transform* child : object.GetTransform().Children()) LookAtTemplate(child->GetObject());
    place = above;
}

void ContentCheck::LookAt(Object& object) try {
    for (auto& [info, look] : AllLooks().looks)
        if (IsOf(object, *info)) look(object, *this);
    LookAtFields(object.GetType(), &object, object.GetType().GetName());
} catch (const std::exception& error) { // an object with mistakes may not bear a closer look
    Mistake(error.what());
}

void ContentCheck::LookAtFields(const Type& type, void* record, const std::string& where) {
    type.EachField([&](const Member& field) {
        if (field.IsStored()) LookAtValue(field, *field.value, field.In(record), where + "." + field.name);
    });
}

void ContentCheck::LookAtValue(const Member& field, const ValueType& type, void* at, const std::string& where) {
    if (type.kind == Kind::Record) {
        if (const Type* record = type.GetType()) LookAtFields(*record, at, where);
    } else if (type.kind == Kind::SharedRecord) {
        void* record = type.target(at);
        if (const Type* own = record ? FindType(type.targetInfo(at)) : nullptr) LookAtFields(*own, record, where);
    } else if (type.kind == Kind::AssetPath) {
        const std::string& path = static_cast<AnyAssetReference*>(at)->path;
        if (path.empty()) return;
        const Content::Pack::Found found = pack.Find(path, type.GetType());
        if (found.object) return;
        if (found.file && found.file->state == Content::Pack::File::State::Broken) return; // its own mistakes tell more
        std::vector<std::string_view> names;
        for (auto& [name, files] : pack.byPath) names.push_back(name);
        Mistake(where + ": there is no " + type.Name() + " " + QuoteJson(path) +
                (found.file ? "" : DidYouMean(path, names)));
    } else if (type.element && !type.element->plain) {
        for (size_t i = 0, count = type.count(at); i < count; ++i)
            LookAtValue(field, *type.element, type.at(at, i), where + "[" + std::to_string(i) + "]");
    } else if (type.kind == Kind::Reference && !field.uses.empty()) {
        Object* target = static_cast<AnyRef*>(at)->Target();
        for (auto& [info, namesOf] : AllLooks().names) {
            if (!target || !IsOf(*target, *info)) continue;
            const std::vector<std::string> names = namesOf(*target);
            const std::vector<std::string_view> views(names.begin(), names.end());
            for (const std::string& used : field.uses)
                if (std::find(names.begin(), names.end(), used) == names.end())
                    Mistake(where + ": code uses " + QuoteJson(used) + ", which " + QuoteJson(target->Name()) +
                            " doesn't have" + DidYouMean(used, views));
        }
    }
}

void ContentCheck::LookForCalls() {
    std::vector<std::pair<std::string, std::string>> missing; // place, member
    for (auto& [type, where] : present)
        for (const Type* at = type; at; at = at->Base())
            for (const Member& member : at->Members())
                if (member.mustBeCalled && !pack.called.contains(&member) && !calledByName.contains(member.name))
                    missing.emplace_back(where, member.FullName());
    std::sort(missing.begin(), missing.end());
    for (auto& [where, member] : missing) {
        auto* at = pack.byName[where.substr(0, where.find(':'))];
        at->mistakes.push_back(where + ": content must call " + member + ", and nothing does");
    }
}

}
