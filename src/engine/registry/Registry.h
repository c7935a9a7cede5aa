#pragma once

#include "engine/registry/Type.h"

namespace Engine {

/// XXH64 of the text with the seed 0x1337: the key that sequences name a member by.
uint64_t HashOf(std::string_view text);

/// All registered types, and the members behind 64-bit keys.
class Registry {
public:
    static const Type* Find(std::string_view name);
    static const Type* Find(const std::type_info& info);
    static std::vector<const Type*> All();

    /// The member behind a key, or none. Every member also has the hash of "Class.Member" as a key, for calls with
    /// the signature: "Class.Member(text, bool)".
    static const Member* FindByKey(uint64_t key);

    /// Called once, when every module has registered its classes: works out keys, and throws if two members share one.
    static void Close();
    static bool IsClosed();

    /// Calls by name and number of arguments, as clip events and the phone's messages do. None when there is no such
    /// call. A none, or an object that is gone, becomes the parameter's zero value; an int fits an enumeration.
    static std::optional<Value> CallByName(Object& target, std::string_view name, std::span<const Value> arguments);

private:
    template <class T, class B> friend class Class;
    template <class T> friend class RecordClass;
    template <class T> friend class Enumeration;
    static Type& Add(std::string name, const std::type_info& info, const std::type_info* base);
};

/// A typed call, looked up once and then as cheap as a virtual one.
/// A target that is none does nothing; one of another class throws NullReferenceError.
template <class... A>
class TypedCall {
public:
    TypedCall() = default;
    /// Throws InvalidCastError when the member is no call, or one with other arguments.
    explicit TypedCall(const Member& member);
    explicit operator bool() const { return invoke != nullptr; }
    void operator()(Object* target, A... arguments) const;

private:
    const Type* owner = nullptr;
    MemberPointer call;
    void (*invoke)(const MemberPointer&, Object&, A...) = nullptr;
};

/// A typed value behind a member: reading from none gives the zero value, writing to none does nothing.
template <class V>
class TypedValue {
public:
    TypedValue() = default;
    explicit TypedValue(const Member& member);
    explicit operator bool() const { return member != nullptr; }
    V Get(const Object* target) const;
    void Set(Object* target, const V& value) const;

private:
    const Member* member = nullptr;
    V (*get)(const Member&, const Object&) = nullptr;
    void (*set)(const Member&, Object&, const V&) = nullptr;
};

[[noreturn]] void ThrowWrongTarget(const Type& owner, const Object& target);
[[noreturn]] void ThrowWrongMember(const Member& member, const char* wanted);

template <class... A>
TypedCall<A...>::TypedCall(const Member& member) {
    if (member.role != Member::Role::Call || member.signature != &SignatureOf<A...>())
        ThrowWrongMember(member, SignatureOf<A...>().name.c_str());
    owner = member.owner;
    call = member.call;
    invoke = reinterpret_cast<decltype(invoke)>(member.typedCall);
}

template <class... A>
void TypedCall<A...>::operator()(Object* target, A... arguments) const {
    if (!target || !invoke) return;
    if (!target->GetType().Is(*owner)) ThrowWrongTarget(*owner, *target);
    invoke(call, *target, std::move(arguments)...);
}

template <class V>
TypedValue<V>::TypedValue(const Member& m) {
    if (m.role == Member::Role::Call || m.value != &ValueTypeOf<V>()) ThrowWrongMember(m, "a value of another type");
    member = &m;
    get = reinterpret_cast<decltype(get)>(m.typedGet);
    set = reinterpret_cast<decltype(set)>(m.typedSet);
}

template <class V>
V TypedValue<V>::Get(const Object* target) const {
    if (!target || !member) {
        if constexpr (std::is_same_v<V, Rotation>) return Rotation(0, 0, 0, 0);
        return V{};
    }
    if (!target->GetType().Is(*member->owner)) ThrowWrongTarget(*member->owner, *target);
    return get(*member, *target);
}

template <class V>
void TypedValue<V>::Set(Object* target, const V& value) const {
    if (!target || !member || !set) return;
    if (!target->GetType().Is(*member->owner)) ThrowWrongTarget(*member->owner, *target);
    set(*member, *target, value);
}

}
