#pragma once

#include <bit>

#include "engine/objects/Component.h"
#include "engine/registry/Registry.h"

namespace Engine {

std::string SignatureName(std::span<const ValueType* const> arguments);

template <class... A>
const Signature& SignatureOf() {
    static const Signature signature = [] {
        Signature made{{&ValueTypeOf<A>()...}, {}};
        made.name = SignatureName(made.arguments);
        return made;
    }();
    return signature;
}

namespace Detail {

/// A boxed argument as the parameter's type; see Registry::CallByName for what fits.
template <class T>
T Unbox(const Value& value);
template <class T>
Value Box(T&& value);

int UnboxEnumeration(const Value& value);
void UnboxNumber(const Value& value, void* to, Kind kind);

template <class T>
T Unbox(const Value& value) {
    if constexpr (std::is_same_v<T, Value>) {
        return value;
    } else {
        if (value.IsNone()) return T{};
        if constexpr (std::is_pointer_v<T>) {
            T object = value.template As<std::remove_pointer_t<T>>();
            if (!object) throw InvalidCastError("the argument is an object of another class");
            return object;
        } else if constexpr (IsRef<T>::value) {
            return T(Unbox<typename IsRef<T>::Target*>(value));
        } else if constexpr (std::is_enum_v<T>) {
            return static_cast<T>(UnboxEnumeration(value));
        } else if constexpr (std::is_arithmetic_v<T>) {
            T number{};
            UnboxNumber(value, &number, KindOf<T>());
            return number;
        } else {
            return value.template Get<T>();
        }
    }
}

template <class T>
Value Box(T&& value) {
    if constexpr (std::is_constructible_v<Value, T>) return Value(std::forward<T>(value));
    else return {};
}

template <class T>
inline constexpr bool CanBox = std::is_same_v<T, Value> || std::is_arithmetic_v<T> || std::is_enum_v<T> ||
                               std::is_pointer_v<T> || IsRef<T>::value || std::is_same_v<T, std::string> ||
                               std::is_same_v<T, std::shared_ptr<Curve>>;

/// What a sequence sees of a parameter: objects as Ref, everything else by value.
template <class T> struct Seen { using Type = std::decay_t<T>; };
template <class T> struct Seen<T*> { using Type = Ref<T>; };
template <class T> using SeenAs = typename Seen<std::decay_t<T>>::Type;

}

/// Describes a class that derives from Object, once, in the class's own source file:
///
///     Class<Shop, Component>("Shop")
///         .Field("Cells", &Shop::cells)
///         .Property("colour", &Shop::GetColour, &Shop::SetColour, key)
///         .Call("ExitDialog", &Shop::ExitDialog, key);
///
/// Keys are only for members that stored sequences name by number; every member can be named by its text.
template <class T, class B>
class Class {
public:
    explicit Class(std::string name) : type(Registry::Add(std::move(name), typeid(T), std::is_same_v<T, B> ? nullptr : &typeid(B))) {
        static_assert(std::is_base_of_v<Object, T> && std::is_base_of_v<B, T>);
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
            type.make = []() -> void* { return new T(); };
        type.matches = [](const Object& object) { return dynamic_cast<const T*>(&object) != nullptr; };
        if constexpr (std::is_base_of_v<Component, T>) {
            type.steps = StepsOf<T>();
            type.order = OrderOf<T>();
        }
    }

    template <class V, class C>
    Class& Field(std::string name, V C::*field, std::initializer_list<uint64_t> keys = {}) {
        V T::*own = field;
        Member& member = New(std::move(name), Member::Role::Field, keys);
        member.value = &ValueTypeOf<V>();
        // A pointer to a data member is its offset.
        static_assert(sizeof(own) == sizeof(ptrdiff_t));
        member.offset = static_cast<size_t>(std::bit_cast<ptrdiff_t>(own));
        member.typedGet = reinterpret_cast<void (*)()>(+[](const Member& m, const Object& o) -> V {
            return *reinterpret_cast<const V*>(reinterpret_cast<const char*>(&o) + m.offset);
        });
        member.typedSet = reinterpret_cast<void (*)()>(+[](const Member& m, Object& o, const V& value) {
            *reinterpret_cast<V*>(reinterpret_cast<char*>(&o) + m.offset) = value;
        });
        return *this;
    }
    template <class V, class C>
    Class& Field(std::string name, V C::*field, uint64_t key) { return Field(std::move(name), field, {key}); }

    /// Content and sequences read and write it through the two operations.
    template <class G, class C1, class R, class S, class C2>
    Class& Property(std::string name, G (C1::*getter)() const, R (C2::*setter)(S), std::initializer_list<uint64_t> keys = {}) {
        using V = std::decay_t<G>;
        static_assert(std::is_same_v<V, std::decay_t<S>>);
        Member& member = New(std::move(name), Member::Role::Property, keys);
        member.value = &ValueTypeOf<V>();
        member.call = MemberPointer::From(static_cast<G (Object::*)() const>(static_cast<G (T::*)() const>(getter)));
        member.setter = MemberPointer::From(static_cast<R (Object::*)(S)>(static_cast<R (T::*)(S)>(setter)));
        member.typedGet = reinterpret_cast<void (*)()>(+[](const Member& m, const Object& o) -> V {
            return (o.*m.call.As<G (Object::*)() const>())();
        });
        member.typedSet = reinterpret_cast<void (*)()>(+[](const Member& m, Object& o, const V& value) {
            (o.*m.setter.As<R (Object::*)(S)>())(value);
        });
        return *this;
    }
    template <class G, class C1, class R, class S, class C2>
    Class& Property(std::string name, G (C1::*getter)() const, R (C2::*setter)(S), uint64_t key) {
        return Property(std::move(name), getter, setter, {key});
    }

    template <class R, class C, class... A>
    Class& Call(std::string name, R (C::*operation)(A...), std::initializer_list<uint64_t> keys = {}) {
        Member& member = New(std::move(name), Member::Role::Call, keys);
        member.signature = &SignatureOf<Detail::SeenAs<A>...>();
        member.call = MemberPointer::From(static_cast<R (Object::*)(A...)>(static_cast<R (T::*)(A...)>(operation)));
        member.typedCall = reinterpret_cast<void (*)()>(+[](const MemberPointer& call, Object& o, Detail::SeenAs<A>... a) {
            (o.*call.As<R (Object::*)(A...)>())(a...);
        });
        if constexpr ((Detail::CanBox<std::decay_t<A>> && ...)) member.boxedCall = &Boxed<R, A...>;
        return *this;
    }
    template <class R, class C, class... A>
    Class& Call(std::string name, R (C::*operation)(A...), uint64_t key) { return Call(std::move(name), operation, {key}); }

    // What follows describes the member named last.

    /// Bookmarks, parameters or states that code names on this field: the checker proves that content has them.
    Class& Uses(std::initializer_list<const char*> names) {
        type.members.back().uses.assign(names.begin(), names.end());
        return *this;
    }
    /// A screen hangs unless content calls this: the checker looks for the call.
    Class& MustBeCalled() {
        type.members.back().mustBeCalled = true;
        return *this;
    }
    /// Shown in debug panels.
    Class& Caption(std::string text, float least = 0, float most = 0, int width = 0) {
        Member& member = type.members.back();
        member.caption = std::move(text), member.least = least, member.most = most, member.width = width;
        return *this;
    }

private:
    Member& New(std::string name, Member::Role role, std::initializer_list<uint64_t> keys) {
        Member& member = type.members.emplace_back();
        member.name = std::move(name), member.role = role, member.owner = &type, member.keys = keys;
        return member;
    }

    template <class R, class... A>
    static Value Boxed(const Member& member, Object& object, std::span<const Value> arguments) {
        return [&]<size_t... I>(std::index_sequence<I...>) -> Value {
            auto call = member.call.As<R (Object::*)(A...)>();
            auto values = std::tuple<std::decay_t<A>...>{Detail::Unbox<std::decay_t<A>>(arguments[I])...};
            if constexpr (std::is_void_v<R>) return (object.*call)(std::get<I>(values)...), Value();
            else return Detail::Box((object.*call)(std::get<I>(values)...));
        }(std::index_sequence_for<A...>{});
    }

    Type& type;
};

/// Describes a plain record: `RecordClass<Price>("Price").Field("amount", &Price::amount)`.
/// One that derives from another record names it: `.Base<Cost>()`, before its own fields.
template <class T>
class RecordClass {
public:
    explicit RecordClass(std::string name) : type(Registry::Add(std::move(name), typeid(T), nullptr)) {
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
            type.make = []() -> void* { return new T(); };
    }
    template <class B>
    RecordClass& Base() {
        static_assert(std::is_base_of_v<B, T>);
        type.base = FindType(typeid(B));
        if (!type.base) throw InvalidOperationError("register the base record of " + type.name + " first");
        type.depth = type.base->depth + 1;
        type.ancestors = type.base->ancestors;
        type.ancestors.push_back(&type);
        return *this;
    }
    template <class V, class C>
    RecordClass& Field(std::string name, V C::*field) {
        V T::*own = field;
        Member& member = type.members.emplace_back();
        member.name = std::move(name), member.owner = &type, member.value = &ValueTypeOf<V>();
        member.offset = static_cast<size_t>(std::bit_cast<ptrdiff_t>(own));
        return *this;
    }
    RecordClass& Uses(std::initializer_list<const char*> names) {
        type.members.back().uses.assign(names.begin(), names.end());
        return *this;
    }

private:
    Type& type;
};

/// `Enumeration<Worlds>("Worlds", {{"None", Worlds::None}, ...})`: names both ways.
template <class T>
class Enumeration {
public:
    Enumeration(std::string name, std::initializer_list<std::pair<const char*, T>> names) {
        Type& type = Registry::Add(std::move(name), typeid(T), nullptr);
        for (auto& [text, value] : names) type.names.push_back({text, static_cast<int64_t>(value)});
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
