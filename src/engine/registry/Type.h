#pragma once

#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"
#include "engine/registry/Value.h"
#include "engine/registry/ValueType.h"

namespace Engine {

/// The list of a call's argument types. Two calls have the same signature when this is the same object.
struct Signature {
    std::vector<const ValueType*> arguments;
    std::string name; // "(text, bool)"
};
template <class... A>
const Signature& SignatureOf();

/// A member that a 64-bit key, a name or a sequence reaches.
struct Member {
    enum class Role : uint8_t {
        Field,    // stored at `offset`
        Property, // read and written through `getter` and `setter`
        Call
    };
    std::string name;
    Role role = Role::Field;
    const Type* owner = nullptr;
    const ValueType* value = nullptr; // of fields and properties
    size_t offset = 0;
    std::vector<uint64_t> keys;

    const Signature* signature = nullptr;      // of calls
    MemberPointer call;                        // calls and getters
    MemberPointer setter;
    void (*typedCall)() = nullptr;             // void(*)(const MemberPointer&, Object&, A...), by signature
    void (*typedGet)() = nullptr;              // V(*)(const Member&, const Object&), by value type
    void (*typedSet)() = nullptr;              // void(*)(const Member&, Object&, V)
    Value (*boxedCall)(const Member&, Object&, std::span<const Value>) = nullptr;

    // For people who author or debug.
    std::vector<std::string> uses;             // bookmarks, parameters or states that code names on this field
    bool mustBeCalled = false;                 // a screen hangs unless content calls this
    std::string caption;                       // shown in debug panels when set
    float least = 0, most = 0;
    int width = 0;
};

/// The description of a class, record or enumeration that content, sequences and tools reach.
class Type {
public:
    struct Name {
        std::string name;
        int64_t value;
    };

    const std::string& GetName() const { return name; }
    const Type* Base() const { return base; }
    const std::type_info& Info() const { return *info; }
    bool IsEnumeration() const { return !names.empty(); }
    const std::vector<Member>& Members() const { return members; }
    const std::vector<Name>& Names() const { return names; }

    /// Is it this type or does it derive from it?
    bool Is(const Type& other) const {
        return other.depth < ancestors.size() && ancestors[other.depth] == &other;
    }

    /// Members of the class or, failing that, of its ancestors.
    const Member* FindField(std::string_view name) const;
    const Member* FindCall(std::string_view name, size_t arguments) const;
    const Member* FindCall(std::string_view name, const Signature& signature) const;

    /// Fields in order of declaration, those of ancestors first.
    void EachField(const std::function<void(const Member&)>& visit) const;

    /// Makes one with its constructor's values; an abstract class throws.
    void* Make() const;
    bool CanMake() const { return make != nullptr; }

    const std::string* NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;

    /// The most derived registered type of an object, or of its nearest registered ancestor.
    static const Type& Of(const Object& object);

private:
    template <class T, class B> friend class Class;
    template <class T> friend class RecordClass;
    template <class T> friend class Enumeration;
    friend class Registry;

    std::string name;
    const std::type_info* info = nullptr;
    const Type* base = nullptr;
    size_t depth = 0;
    std::vector<const Type*> ancestors; // from the root to this type
    std::vector<Member> members;
    std::vector<Name> names;
    void* (*make)() = nullptr;
    bool (*matches)(const Object&) = nullptr; // is the object of this class or derived from it?
    uint8_t steps = 0; // which per-frame callbacks a component class has (see Component.h)
    int order = 0;     // its place in the frame
public:
    uint8_t Steps() const { return steps; }
    int Order() const { return order; }
};

}
