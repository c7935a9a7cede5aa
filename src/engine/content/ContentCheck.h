#pragma once

#include <unordered_map>
#include <unordered_set>

#include "engine/content/Content.h"
#include "engine/registry/Type.h"

namespace Engine {

/// Looks through a whole pack for mistakes: all that loading finds (unknown members, wrong types, broken references,
/// unknown names), missing bookmarks and states that code uses, members that must be called and aren't, and what
/// modules check themselves.
class ContentCheck {
public:
    /// Every mistake as "file: place: mistake": in order of files, but misspelt names and broken JSON last.
    static std::vector<std::string> Run(std::string folder);

    /// A module's own look at every object of a type, once everything is loaded.
    using Look = std::function<void(Object& object, ContentCheck& check)>;
    static void Add(const std::type_info& type, Look look);
    /// What code may name in objects of a type, the bookmarks of a sequence, say: compared with what fields `Uses`.
    using Names = std::function<std::vector<std::string>(Object& object)>;
    static void AddNames(const std::type_info& type, Names names);

    // For looks.
    void Mistake(std::string_view what); // about the object that is looked at
    void NoteCall(std::string method);   // content calls a method of this name, whichever class has it

private:
    explicit ContentCheck(Content::Pack& pack) : pack(pack) {}
    void LookAtFiles();
    void LookAt(Object& object);
    void LookAtTemplate(SceneObject& object);
    void LookAtFields(const Type& type, void* record, const std::string& place);
    void LookAtValue(const Member& field, const ValueType& type, void* at, const std::string& place);
    void LookForCalls();

    Content::Pack& pack;
    size_t file = 0;                                      // whose objects are looked at
    std::string place;                                    // of the object in its template
    std::unordered_map<const Type*, std::string> present; // component classes, with the first place of each
    std::unordered_set<std::string> calledByName;
};

}
