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
    static std::vector<const Type*> All(); // in order of registration

    /// The member behind a key, or none. Every member also has a key of its own: the hash of its full name, which is
    /// "Class.Member", and "Class.Member(text, bool)" for a call.
    static const Member* FindByKey(uint64_t key);

    /// Works out the keys of what was registered since, and throws if two members share one. Called once every module
    /// has registered its classes, so that a mistake shows at the start.
    static void Close();

    /// Types that members name and nobody registered: "Shop.cells: Cell".
    static std::vector<std::string> Missing();

    /// Calls by name and number of arguments, as clip events and the phone's messages do. None when there is no such
    /// call. A none, or an object that is gone, becomes the parameter's zero value; an int fits an enumeration.
    static std::optional<Value> CallByName(Object& target, std::string_view name,
                                           std::span<const Value> arguments = {});

private:
    template <class T, class B> friend class Class;
    template <class T> friend class RecordClass;
    template <class T> friend class Enumeration;
    static Type& Add(const char* name, const std::type_info& info, const std::type_info* base);
    friend class Type;
    struct Tables;
    static Tables& TheTables();
};

namespace Detail {

/// How a sequence hands over an argument: small ones by value, texts without a copy.
template <class T>
using Passed = std::conditional_t<std::is_trivially_copyable_v<T> && sizeof(T) <= 2 * sizeof(void*), T, const T&>;

}

/// A typed call, looked up once and then about as cheap as a virtual one.
/// A target that is none does nothing; one of another class throws NullReferenceError.
template <class... A> class TypedCall {
public:
    TypedCall() = default;
    /// Throws InvalidCastError when the member is no call, or one with other arguments.
    explicit TypedCall(const Member& member);
    explicit operator bool() const { return invoke != nullptr; }
    void operator()(Object* target, Detail::Passed<A>... arguments) const;

private:
    const Type* owner = nullptr;
    MemberPointer call;
    void (*invoke)(const MemberPointer&, Object&, Detail::Passed<A>...) = nullptr;
};

/// A typed value behind a member: reading from none gives the zero value, writing to none does nothing.
template <class V> class TypedValue {
public:
    TypedValue() = default;
    /// Throws InvalidCastError when the member is a call, or a value of another type.
    explicit TypedValue(const Member& member);
    explicit operator bool() const { return member != nullptr; }
    V Get(const Object* target) const;
    void Set(Object* target, const V& value) const;

private:
    const Member* member = nullptr;
};

[[noreturn]] void ThrowWrongTarget(const Type& owner, const Object& target);
[[noreturn]] void ThrowWrongMember(const Member& member, const std::string& wanted);

template <class... A> TypedCall<A...>::TypedCall(const Member& member) {
    if (member.role != Member::Role::Call || member.signature != &SignatureOf<A...>())
        ThrowWrongMember(member, "a call with " + SignatureOf<A...>().Name());
    owner = member.owner;
    call = member.call;
    invoke = reinterpret_cast<decltype(invoke)>(member.typedCall);
}

template <class... A> void TypedCall<A...>::operator()(Object* target, Detail::Passed<A>... arguments) const {
    if (!target || !invoke) return;
    if (!target->GetType().Is(*owner)) ThrowWrongTarget(*owner, *target);
    invoke(call, *target, arguments...);
}

template <class V> TypedValue<V>::TypedValue(const Member& member) {
    if (member.value != &ValueTypeOf<V>()) ThrowWrongMember(member, "a " + ValueTypeOf<V>().Name());
    this->member = &member;
}

template <class V> V TypedValue<V>::Get(const Object* target) const {
    if (!target || !member) {
        if constexpr (std::is_same_v<V, Rotation>)
            return Rotation(0, 0, 0, 0);
        else
            return V{};
    }
    if (!target->GetType().Is(*member->owner)) ThrowWrongTarget(*member->owner, *target);
    if (!member->getter) return *static_cast<const V*>(member->In(static_cast<const void*>(target)));
    V value{};
    member->getter(*member, *target, &value);
    return value;
}

template <class V> void TypedValue<V>::Set(Object* target, const V& value) const {
    if (!target || !member) return;
    if (!target->GetType().Is(*member->owner)) ThrowWrongTarget(*member->owner, *target);
    if (member->setter)
        member->setter(*member, *target, &value);
    else
        *static_cast<V*>(member->In(static_cast<void*>(target))) = value;
}

}
