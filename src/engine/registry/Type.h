#pragma once

#include <functional>
#include <optional>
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

struct CopyPlan;
struct Keys;

/// The list of a call's argument types. Two calls have the same signature when this is the same object.
struct Signature {
    std::span<const ValueType* const> arguments;
    std::string Name() const; // "(text, bool)"
};
template <class... A> const Signature& SignatureOf();

/// How the debug panel shows a member.
struct DebugNote {
    enum class As : uint8_t {
        Value, // a toggle or a slider
        Label,
        Button,
        Opening // called when the tab opens
    } as;
    std::string caption; // empty: the member's name
    float least = 0, most = 0, width = 0;
};

/// A member that a 64-bit key, a name or a sequence reaches.
struct Member {
    enum class Role : uint8_t {
        Field,    // stored in its object
        Property, // written through an operation, and read through one or from where it is stored
        Call
    };
    std::string name;
    Role role = Role::Field;
    const Type* owner = nullptr;
    std::vector<uint64_t> keys;

    // Of fields and properties.
    static constexpr size_t NotStored = SIZE_MAX;
    const ValueType* value = nullptr;
    size_t offset = NotStored;
    void (*getter)(const Member&, const Object&, void* to) = nullptr;
    void (*setter)(const Member&, Object&, const void* from) = nullptr;
    MemberPointer get, set; // what those two call

    // Of calls.
    const Signature* signature = nullptr;
    MemberPointer call;
    void (*typedCall)() = nullptr; // void(*)(const MemberPointer&, Object&, A...), by signature
    Value (*boxedCall)(const Member&, Object&, std::span<const Value>) = nullptr;

    // For content, and for people who author or debug.
    std::vector<std::string> uses; // bookmarks, parameters or states that code names on this field
    bool mustBeCalled = false;     // a screen hangs unless content calls this
    bool liveOnly = false;         // content doesn't write it and copies don't carry it
    bool ownCopy = false;          // a copied object gets a curve or gradient of its own
    std::vector<DebugNote> debug;

    bool IsStored() const { return offset != NotStored; }
    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }

    /// The value of a field or property; `to` and `from` are made values of its type.
    void Read(const Object& object, void* to) const;
    void Write(Object& object, const void* from) const;

    std::string FullName() const; // "Shop.Open(text, bool)"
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
    bool IsObject() const { return matches != nullptr; }
    const std::vector<Member>& Members() const { return members; }
    const std::vector<Name>& Names() const { return names; }
    const std::string& DebugTab() const { return debugTab.empty() ? name : debugTab; }

    /// Is it this type or does it derive from it?
    bool Is(const Type& other) const { return other.depth < ancestors.size() && ancestors[other.depth] == &other; }

    /// Members of the class or, failing that, of its ancestors.
    const Member* FindField(std::string_view name) const; // or property
    const Member* FindCall(std::string_view name, size_t arguments) const;
    /// The one that takes these values; of several the first, the class's own before inherited ones.
    const Member* FindCall(std::string_view name, std::span<const Value> arguments) const;

    /// Fields and properties in order of declaration, those of ancestors first.
    template <class F> void EachField(F&& visit) const {
        for (const Type* type : ancestors)
            for (const Member& member : type->members)
                if (member.role != Member::Role::Call) visit(member);
    }

    /// Those of them that may hold references.
    const std::vector<const Member*>& ReferenceFields() const;

    /// Makes one with its constructor's values; an abstract class throws.
    void* Make() const;
    bool CanMake() const { return make != nullptr; }

    const std::string* NameOf(int64_t value) const;
    std::optional<int64_t> ValueOf(std::string_view name) const;

    /// The most derived registered type of an object, or of its nearest registered ancestor.
    static const Type& Of(const Object& object);

    // Of component classes: which callbacks of a frame they have, and their order in it (see Component.h).
    uint8_t Steps() const { return steps; }
    int Order() const { return order; }
    /// The kind of transform that its objects need; none: any.
    const Type* TransformType() const { return transformType; }

private:
    template <class T, class B> friend class Class;
    template <class T> friend class RecordClass;
    template <class T> friend class Enumeration;
    friend class Registry;
    friend struct Engine::CopyPlan;
    Member& Add(const char* member, Member::Role role, const Keys& keys);
    Member& AddField(const char* member, const ValueType& value, size_t offset, const Keys& keys);
    Member& AddCall(const char* member, const Signature& signature, MemberPointer call, void (*typed)(),
                    Value (*boxed)(const Member&, Object&, std::span<const Value>), const Keys& keys);
    void Derive(const Type& from);

    std::string name, debugTab;
    const std::type_info* info = nullptr;
    const Type* base = nullptr;
    size_t depth = 0;
    std::vector<const Type*> ancestors; // from the root to this type
    std::vector<Member> members;
    std::vector<Name> names;
    void* (*make)() = nullptr;
    bool (*matches)(const Object&) = nullptr; // is the object of this class or derived from it?
    uint8_t steps = 0;
    int order = 0;
    const Type* transformType = nullptr;
    mutable std::shared_ptr<const CopyPlan> copyPlan;                  // worked out with the first copy
    mutable std::optional<std::vector<const Member*>> referenceFields; // worked out when they are first asked for
};

/// Whether a call takes this value where it wants the type: none always, an int also for a float or an enumeration.
bool Fits(const Value& value, const ValueType& type);
/// A value as an argument of such a call; none for kinds that can't be one.
Value ToValue(const ValueType& type, const void* at);

/// One value whose type is known only at run time.
class Holder {
public:
    explicit Holder(const ValueType& type);
    ~Holder();
    Holder(const Holder&) = delete;
    Holder& operator=(const Holder&) = delete;
    void* Get() { return at; }

private:
    const ValueType& type;
    alignas(std::max_align_t) std::byte small[64];
    void* at;
};

}
