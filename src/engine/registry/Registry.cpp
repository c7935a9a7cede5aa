/*
 * Keeps the one table of registered types and finds them by name, by C++ type or, for members, by
 * a 64-bit key. Add must run for a base before its derived types. Keys are entered late: FindByKey
 * calls Close when types have been added since the last time, so members should be complete by
 * then. Type::Of relies on the root type Object, which the tables create first, to have an answer
 * for any object.
 */
#include "engine/registry/Registry.h"

#include <deque>
#include <typeindex>

#include <xxhash.h>

#include "engine/base/Trace.h"
#include "engine/registry/Class.h"

namespace Engine {

struct Registry::Tables {
    std::deque<Type> types; // their addresses never change
    // The keys view the names inside the types, which works because a deque doesn't move its
    // elements when it grows at the end.
    std::unordered_map<std::string_view, Type*> byName;
    std::unordered_map<std::type_index, Type*> byInfo;
    std::unordered_map<uint64_t, const Member*> byKey;
    size_t closed = 0; // so many types have their keys in the table
    // Remembers, for classes that aren't registered, the nearest type that is; Type::Of fills it.
    std::unordered_map<std::type_index, const Type*> ofUnregistered;

    Tables() {
        Type& root = Add("Object", typeid(Object));
        // Matches everything, so the search in Type::Of can't come back with nothing.
        root.matches = [](const Object&) { return true; };
        // Stored sequences still name six members that are no more: calling them does nothing, whatever the target.
        root.AddCall("Nothing", SignatureOf<>(), {},
                     reinterpret_cast<void (*)()>(+[](const MemberPointer&, Object&) {}),
                     [](const Member&, Object&, std::span<const Value>) { return Value(); },
                     {8975365734069602590u, 1657850263139330038u, 4300771195666259244u, 9664656314835777191u,
                      2974085117966020681u, 6833531712609492962u});
    }

    Type& Add(const char* name, const std::type_info& info) {
        Type& type = types.emplace_back();
        type.name = name;
        type.info = &info;
        type.ancestors = {&type};
        byName[type.name] = byInfo[info] = &type;
        // The new type may be nearer to an unregistered class than the one remembered, so those
        // answers are looked for again.
        ofUnregistered.clear();
        return type;
    }
};

Registry::Tables& Registry::TheTables() {
    static Tables* tables = new Tables; // objects with static storage ask for their type until the very end
    return *tables;
}

// The seed is part of every key: another one would change the keys of all members.
uint64_t HashOf(std::string_view text) { return XXH64(text.data(), text.size(), 0x1337); }

// All checks come before the type is added, so a refused registration leaves the tables as they
// were. The base has to be there already because Derive takes over from it.
Type& Registry::Add(const char* name, const std::type_info& info, const std::type_info* base) {
    if (Find(name) || Find(info)) throw InvalidOperationError(std::string(name) + " is registered twice");
    const Type* found = base ? Find(*base) : nullptr;
    if (base && !found)
        throw InvalidOperationError("register " + ReadableName(*base) + ", the base of " + name + ", first");
    Type& type = TheTables().Add(name, info);
    if (found) type.Derive(*found);
    return type;
}

const Type* Registry::Find(std::string_view name) {
    auto& types = TheTables().byName;
    auto found = types.find(name);
    return found == types.end() ? nullptr : found->second;
}

const Type* Registry::Find(const std::type_info& info) {
    auto& types = TheTables().byInfo;
    auto found = types.find(info);
    return found == types.end() ? nullptr : found->second;
}

const Type* FindType(const std::type_info& info) { return Registry::Find(info); }

std::vector<const Type*> Registry::All() {
    std::vector<const Type*> types;
    for (const Type& type : TheTables().types) types.push_back(&type);
    return types;
}

const Member* Registry::FindByKey(uint64_t key) {
    Tables& tables = TheTables();
    // A comparison of two counts is all that a lookup costs once every type is closed.
    if (tables.closed < tables.types.size()) Close();
    auto found = tables.byKey.find(key);
    return found == tables.byKey.end() ? nullptr : found->second;
}

void Registry::Close() {
    Tables& tables = TheTables();
    // Goes on where the last call stopped, so each type is entered once. A member that is added to
    // a type already counted gets no key.
    for (; tables.closed < tables.types.size(); ++tables.closed)
        for (const Member& member : tables.types[tables.closed].members) {
            auto keys = member.keys;
            // The key from the present name joins those listed for the member, so it is found by
            // either.
            keys.push_back(HashOf(member.FullName()));
            for (uint64_t key : keys) {
                // emplace leaves an existing entry alone and returns it, which lets the message
                // name both members.
                auto [place, isNew] = tables.byKey.emplace(key, &member);
                if (!isNew)
                    throw InvalidOperationError(member.FullName() + " and " + place->second->FullName() +
                                                " share the key " + std::to_string(key));
            }
        }
}

std::vector<std::string> Registry::Missing() {
    std::vector<std::string> missing;
    auto look = [&](const Member& member, const ValueType* type) {
        while (type->element) type = type->element;
        // Only these kinds refer to a type by name; the others need no registration. Lists and
        // optionals were already followed down to their innermost element.
        bool named = type->kind == Kind::Enumeration || type->kind == Kind::Record ||
                     type->kind == Kind::SharedRecord || type->kind == Kind::Reference || type->kind == Kind::AssetPath;
        if (named && !type->GetType()) missing.push_back(member.FullName() + ": " + type->Name());
    };
    for (const Type& type : TheTables().types)
        for (const Member& member : type.members)
            if (member.value)
                look(member, member.value);
            else
                for (const ValueType* argument : member.signature->arguments) look(member, argument);
    return missing;
}

std::optional<Value> Registry::CallByName(Object& target, std::string_view name, std::span<const Value> arguments) {
    const Type& type = target.GetType();
    const Member* call = type.FindCall(name, arguments);
    if (!call) call = type.FindCall(name, arguments.size()); // says which argument doesn't fit
    // No result means that there is no such call or that it can't be made with boxed values; a
    // call that returns nothing isn't told apart by this.
    if (!call || !call->boxedCall) return std::nullopt;
    return call->boxedCall(*call, target, arguments);
}

const Type& Type::Of(const Object& object) {
    if (const Type* type = Registry::Find(typeid(object))) return *type;
    Registry::Tables& tables = Registry::TheTables();
    // A reference into the map: setting it in the loop also stores the answer for the next object
    // of this class.
    const Type*& nearest = tables.ofUnregistered[typeid(object)];
    if (!nearest)
        for (const Type& type : tables.types)
            if (type.matches && (!nearest || type.depth > nearest->depth) && type.matches(object)) nearest = &type;
    return *nearest;
}

void ThrowWrongTarget(const Type& owner, const Object& target) {
    throw NullReferenceError("a member of " + owner.GetName() + " was wanted of a " + target.GetType().GetName());
}

void ThrowWrongMember(const Member& member, const std::string& wanted) {
    throw InvalidCastError(member.FullName() + " is not " + wanted);
}

}
