#pragma once

#include <bit>

#include "engine/objects/Component.h"
#include "engine/registry/Registry.h"

namespace Engine {

/// The 64-bit keys that stored sequences know a member by: none, one, or several in braces.
struct Keys {
    uint64_t one = 0;
    std::initializer_list<uint64_t> several;
    Keys() = default;
    Keys(uint64_t key) : one(key) {}
    Keys(std::initializer_list<uint64_t> keys) : several(keys) {}
};

// One thunk for each shape of operation, whichever class it belongs to: one for each member costs ten times the
// compile time.
namespace Detail {

/// What the registry sees of a parameter: objects as Ref, texts as text, everything else by value.
template <class T> struct Seen {
    using Type = T;
};
template <class T> struct Seen<T*> {
    using Type = Ref<std::remove_const_t<T>>;
};
template <> struct Seen<const char*>; // take a std::string or a std::string_view
template <> struct Seen<std::string_view> {
    using Type = std::string;
};
template <class T> using SeenAs = typename Seen<std::decay_t<T>>::Type;

void UnboxNumber(const Value& value, void* to, const ValueType& type);

/// A boxed argument as the parameter's type; see Registry::CallByName for what fits.
template <class T> T Unbox(const Value& value) {
    if constexpr (std::is_same_v<T, Value>) {
        return value;
    } else if constexpr (IsRef<T>::value) {
        if (value.IsNone()) return {};
        auto* object = value.template As<typename IsRef<T>::Target>();
        if (!object) throw InvalidCastError("the argument is no " + ValueTypeOf<T>().Name());
        return object;
    } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
        T number{};
        UnboxNumber(value, &number, ValueTypeOf<T>());
        return number;
    } else {
        return value.IsNone() ? T{} : value.template Get<T>();
    }
}

template <class T>
inline constexpr bool CanBox =
    std::is_same_v<T, Value> || std::is_arithmetic_v<T> || std::is_enum_v<T> || IsRef<T>::value ||
    std::is_same_v<T, std::string> || std::is_same_v<T, std::shared_ptr<Curve>>;

template <class T> Value Box(T&& value) {
    if constexpr (std::is_constructible_v<Value, T>)
        return Value(std::forward<T>(value));
    else
        return {};
}

template <class F, class... A> void InvokeTyped(const MemberPointer& call, Object& object, Passed<A>... arguments) {
    (object.*call.As<F>())(arguments...);
}

template <class F, class... A, size_t... I>
Value InvokeUnboxed(const Member& member, Object& object, const Value* values, std::index_sequence<I...>) {
    auto call = member.call.As<F>();
    using Result = decltype((object.*call)(Unbox<A>(values[I])...));
    if constexpr (std::is_void_v<Result>) {
        (object.*call)(Unbox<A>(values[I])...);
        return Value();
    } else
        return Box((object.*call)(Unbox<A>(values[I])...));
}
template <class F, class... A> Value InvokeBoxed(const Member& member, Object& object, std::span<const Value> values) {
    return InvokeUnboxed<F, A...>(member, object, values.data(), std::index_sequence_for<A...>());
}

template <class... A> inline constexpr const ValueType* Arguments[] = {&Table<A>::type..., nullptr};
template <class... A> inline constexpr Signature TheSignature{{Arguments<A...>, sizeof...(A)}};

template <class F, class V> void GetThrough(const Member& member, const Object& object, void* to) {
    *static_cast<V*>(to) = (object.*member.get.As<F>())();
}

template <class F, class V> void SetThrough(const Member& member, Object& object, const void* from) {
    (object.*member.set.As<F>())(*static_cast<const V*>(from));
}

}

template <class... A> const Signature& SignatureOf() { return Detail::TheSignature<A...>; }

/// Describes a class that derives from Object, once, in the class's own source file:
///
///     Class<Shop, Component>("Shop")
///         .Field("cells", &Shop::cells)
///         .Property("colour", &Shop::GetColour, &Shop::SetColour, key)
///         .Call("ExitDialog", &Shop::ExitDialog, key)
///         .Raises("EndSale", &Shop::onSaleEnd);
///
/// Keys are only for members that stored sequences name by number; every member can be named by its text.
template <class T, class B> class Class {
public:
    explicit Class(const char* name) : type(Registry::Add(name, typeid(T), &typeid(B))) {
        static_assert(std::is_base_of_v<Object, T> && std::is_base_of_v<B, T> && !std::is_same_v<B, T>);
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
            type.make = []() -> void* { return new T(); };
        type.matches = [](const Object& object) { return dynamic_cast<const T*>(&object) != nullptr; };
        if constexpr (std::is_base_of_v<Component, T>) {
            type.steps = StepsOf<T>();
            type.order = OrderOf<T>();
        }
    }

    /// Content, sequences and copies reach it where it is stored; no code of the class runs.
    template <class V, class C> Class& Field(const char* name, V C::* field, Keys keys = {}) {
        type.AddField(name, ValueTypeOf<V>(), OffsetOf<V>(field), keys);
        return *this;
    }

    /// Content, sequences and copies read and write it through the two operations.
    template <class G, class C1, class R, class S, class C2>
    Class& Property(const char* name, G (C1::*getter)() const, R (C2::*setter)(S), Keys keys = {}) {
        using V = Detail::SeenAs<G>;
        using F = G (Object::*)() const;
        Member& member = WithSetter<V>(name, setter, keys);
        member.get = MemberPointer::From(static_cast<F>(static_cast<G (T::*)() const>(getter)));
        member.getter = &Detail::GetThrough<F, V>;
        return *this;
    }
    /// Read where it is stored, written through an operation. Copies carry the stored value.
    template <class V, class C1, class R, class S, class C2>
        requires(!std::is_function_v<V>)
    Class& Property(const char* name, V C1::* field, R (C2::*setter)(S), Keys keys = {}) {
        WithSetter<V>(name, setter, keys).offset = OffsetOf<V>(field);
        return *this;
    }

    template <class R, class C, class... A> Class& Call(const char* name, R (C::*operation)(A...), Keys keys = {}) {
        return AddCall<R (Object::*)(A...), A...>(name, static_cast<R (T::*)(A...)>(operation), keys);
    }
    template <class R, class C, class... A>
    Class& Call(const char* name, R (C::*operation)(A...) const, Keys keys = {}) {
        using Own = R (T::*)(A...) const;
        return AddCall<R (Object::*)(A...) const, A...>(name, static_cast<Own>(operation), keys);
    }
    /// A call that only raises a callback list of the object, with the call's arguments.
    template <class C, class... A> Class& Raises(const char* name, CallbackList<A...> C::* list, Keys keys = {}) {
        return AddCall<CallbackList<A...> Object::*, A...>(name, static_cast<CallbackList<A...> T::*>(list), keys);
    }

    // What follows describes the member named last.

    /// Bookmarks, parameters or states that code names on this field: the checker proves that content has them.
    Class& Uses(std::initializer_list<const char*> names) {
        Last().uses.assign(names.begin(), names.end());
        return *this;
    }
    /// A screen hangs unless content calls this: the checker looks for the call.
    Class& MustBeCalled() {
        Last().mustBeCalled = true;
        return *this;
    }
    /// Content doesn't write it and copies don't carry it.
    Class& LiveOnly() {
        Last().liveOnly = true;
        return *this;
    }
    /// A copied object gets a curve or gradient of its own; otherwise it is shared.
    Class& OwnCopy() {
        Last().ownCopy = true;
        return *this;
    }
    // What the debug panel shows: a flag as a toggle, a number as a slider; a live text; a button; and what is called
    // when the tab of such an object opens. Without a caption it shows the member's name.
    Class& DebugValue(const char* caption = "", float least = 0, float most = 0, float width = 0) {
        return Debug({DebugNote::As::Value, caption, least, most, width});
    }
    Class& DebugLabel(const char* caption = "") { return Debug({DebugNote::As::Label, caption}); }
    Class& DebugButton(const char* caption = "") { return Debug({DebugNote::As::Button, caption}); }
    Class& DebugOpening() { return Debug({DebugNote::As::Opening, {}}); }

    /// Content gives its objects this kind of transform. Said before classes derive from it.
    template <class Kind> Class& StandsOn() {
        type.transformType = FindType(typeid(Kind));
        return *this;
    }

    /// The tab's caption, which is the class's name otherwise.
    Class& DebugTab(const char* caption) {
        type.debugTab = caption;
        return *this;
    }

private:
    Member& Last() { return type.members.back(); }
    Class& Debug(DebugNote note) {
        Last().debug.push_back(std::move(note));
        return *this;
    }

    template <class V> static size_t OffsetOf(V T::* field) {
        static_assert(sizeof(field) == sizeof(ptrdiff_t)); // a pointer to a data member is its offset
        return static_cast<size_t>(std::bit_cast<ptrdiff_t>(field));
    }

    template <class V, class R, class S, class C> Member& WithSetter(const char* name, R (C::*setter)(S), Keys keys) {
        static_assert(std::is_same_v<V, Detail::SeenAs<S>> || std::is_same_v<V, std::decay_t<S>>,
                      "the setter takes another type");
        using F = R (Object::*)(S);
        Member& member = type.AddField(name, ValueTypeOf<V>(), Member::NotStored, keys);
        member.role = Member::Role::Property;
        member.set = MemberPointer::From(static_cast<F>(static_cast<R (T::*)(S)>(setter)));
        member.setter = &Detail::SetThrough<F, V>;
        return member;
    }

    template <class F, class... A, class O> Class& AddCall(const char* name, O operation, Keys keys) {
        Value (*boxed)(const Member&, Object&, std::span<const Value>) = nullptr;
        if constexpr ((Detail::CanBox<Detail::SeenAs<A>> && ...)) boxed = &Detail::InvokeBoxed<F, Detail::SeenAs<A>...>;
        type.AddCall(name, SignatureOf<Detail::SeenAs<A>...>(), MemberPointer::From(static_cast<F>(operation)),
                     reinterpret_cast<void (*)()>(&Detail::InvokeTyped<F, Detail::SeenAs<A>...>), boxed, keys);
        return *this;
    }

    Type& type;
};

/// Describes a plain record: `RecordClass<Price>("Price").Field("amount", &Price::amount)`.
/// One that derives from another record names it: `.Base<Cost>()`, before its own fields.
template <class T> class RecordClass {
public:
    explicit RecordClass(const char* name) : type(Registry::Add(name, typeid(T), nullptr)) {
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
            type.make = []() -> void* { return new T(); };
    }
    template <class B> RecordClass& Base() {
        static_assert(std::is_base_of_v<B, T>);
        const Type* base = FindType(typeid(B));
        if (!base) throw InvalidOperationError("register the base record of " + type.name + " first");
        type.Derive(*base);
        return *this;
    }
    template <class V, class C> RecordClass& Field(const char* name, V C::* field) {
        V T::* own = field;
        type.AddField(name, ValueTypeOf<V>(), static_cast<size_t>(std::bit_cast<ptrdiff_t>(own)), {});
        return *this;
    }
    /// See Class.
    RecordClass& Uses(std::initializer_list<const char*> names) {
        type.members.back().uses.assign(names.begin(), names.end());
        return *this;
    }

private:
    Type& type;
};

/// `Enumeration<Season>("Season", {{"Spring", Season::Spring}, ...})`: names both ways.
template <class T> class Enumeration {
public:
    Enumeration(const char* name, std::initializer_list<std::pair<const char*, T>> names) {
        Type& type = Registry::Add(name, typeid(T), nullptr);
        for (auto& [text, value] : names) type.names.push_back({text, static_cast<int64_t>(value)});
    }

    /// The value of that name, which joins the others with the next free number if it is new.
    static T ValueOrNew(const char* name) {
        auto* type = const_cast<Type*>(FindType(typeid(T)));
        if (auto known = type->ValueOf(name)) return static_cast<T>(*known);
        int64_t next = 0;
        for (const Type::Name& each : type->names) next = std::max(next, each.value + 1);
        type->names.push_back({name, next});
        return static_cast<T>(next);
    }
};

/// The name of an enumeration's value; its number as text when it has none.
std::string NameOf(const std::type_info& enumeration, int64_t value);
template <class T>
    requires std::is_enum_v<T>
std::string NameOf(T value) {
    return NameOf(typeid(T), static_cast<int64_t>(value));
}
template <class T>
    requires std::is_enum_v<T>
std::optional<T> ValueOf(std::string_view name) {
    const Type* type = FindType(typeid(T));
    auto value = type ? type->ValueOf(name) : std::nullopt;
    return value ? std::optional<T>(static_cast<T>(*value)) : std::nullopt;
}

}
