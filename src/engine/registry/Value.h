#pragma once

#include <memory>
#include <string>
#include <typeinfo>
#include <variant>

#include "engine/base/Error.h"
#include "engine/objects/Object.h"

namespace Engine {

class Curve;

/// One value of any plain kind: the data of actions, states and events, and the arguments of calls by name.
/// An int, a 64-bit int, a float and a double are four different types here.
class Value {
public:
    /// An enumeration's value together with which enumeration it is.
    struct Enumeration {
        const std::type_info* type;
        int value;
        friend bool operator==(const Enumeration& a, const Enumeration& b) {
            return *a.type == *b.type && a.value == b.value;
        }
    };
    /// A record that several hold, with its exact type.
    struct Shared {
        std::shared_ptr<void> record;
        const std::type_info* type;
        friend bool operator==(const Shared& a, const Shared& b) { return a.record == b.record; }
    };
    using Held = std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string, Enumeration,
                              Ref<Object>, Shared, std::shared_ptr<Curve>>;

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool value) : held(value) {}
    Value(int32_t value) : held(value) {}
    Value(int64_t value) : held(value) {}
    Value(float value) : held(value) {}
    Value(double value) : held(value) {}
    Value(std::string value) : held(std::move(value)) {}
    Value(const char* value) : held(std::string(value)) {}
    Value(std::shared_ptr<Curve> curve) : held(std::move(curve)) {}
    Value(Enumeration value) : held(value) {}
    template <class T>
        requires std::is_enum_v<T>
    Value(T value) : held(Enumeration{&typeid(T), static_cast<int>(value)}) {}
    template <class T>
        requires std::is_base_of_v<Object, T>
    Value(T* object) : held(Ref<Object>(object)) {}
    template <class T> Value(const Ref<T>& object) : held(Ref<Object>(reinterpret_cast<Object*>(object.Get()))) {}
    template <class T>
        requires(!std::is_same_v<T, Curve>)
    Value(std::shared_ptr<T> record) : held(record ? Held(Shared{record, &typeid(*record)}) : Held()) {}

    /// Nothing, or a reference whose object is gone.
    bool IsNone() const {
        if (auto* object = std::get_if<Ref<Object>>(&held)) return !*object;
        return held.index() == 0;
    }

    /// Whether it holds just this type: for objects and records the most derived one.
    template <class T> bool Is() const {
        if constexpr (std::is_enum_v<T>) {
            auto* e = std::get_if<Enumeration>(&held);
            return e && *e->type == typeid(T);
        } else if constexpr (std::is_base_of_v<Object, T>) {
            auto* object = As<Object>();
            return object && typeid(*object) == typeid(T);
        } else if constexpr (IsPlain<T>(static_cast<Held*>(nullptr))) {
            return std::holds_alternative<T>(held);
        } else {
            auto* shared = std::get_if<Shared>(&held);
            return shared && *shared->type == typeid(T);
        }
    }

    /// The object if it is a `T` or derives from it, else none.
    template <class T>
        requires std::is_base_of_v<Object, T>
    T* As() const {
        auto* object = std::get_if<Ref<Object>>(&held);
        return object ? dynamic_cast<T*>(object->Get()) : nullptr;
    }

    /// The record, if it is exactly a `T`.
    template <class T> std::shared_ptr<T> Record() const {
        return Is<T>() ? std::static_pointer_cast<T>(std::get<Shared>(held).record) : nullptr;
    }

    /// The plain value; another type throws InvalidCastError.
    template <class T> T Get() const {
        if constexpr (std::is_enum_v<T>) {
            if (Is<T>()) return static_cast<T>(std::get<Enumeration>(held).value);
        } else {
            if (auto* value = std::get_if<T>(&held)) return *value;
        }
        throw InvalidCastError(std::string("the value is not of type ") + typeid(T).name());
    }
    template <class T> T GetOr(T otherwise) const { return Is<T>() ? Get<T>() : otherwise; }

    /// The text that a person reads: names of enumerations, invariant numbers, "" for none.
    std::string Text() const;

    const Held& Content() const { return held; }
    friend bool operator==(const Value&, const Value&) = default;

private:
    template <class T, class... Plain> static constexpr bool IsPlain(std::variant<Plain...>*) {
        return (std::is_same_v<T, Plain> || ...);
    }

    Held held;
};

}
