#pragma once

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

/// Reads a bound member from a target: the zero value from none, NullReferenceError from one of another class.
template <class T> class OrrinPropertyGetter {
public:
    OrrinPropertyGetter() = default;
    explicit OrrinPropertyGetter(const Engine::Member& member) : value(member) {}
    explicit operator bool() const { return bool(value); }
    T operator()(const Engine::Object* target) const { return value.Get(target); }

private:
    Engine::TypedValue<T> value;
};

/// Writes a bound member of a target; none is left alone.
template <class T> class OrrinPropertySetter {
public:
    OrrinPropertySetter() = default;
    explicit OrrinPropertySetter(const Engine::Member& member) : value(member) {}
    explicit operator bool() const { return bool(value); }
    void operator()(Engine::Object* target, const T& to) const { value.Set(target, to); }

private:
    Engine::TypedValue<T> value;
};

namespace Compiler {

/// Calls a bound member of a target with these arguments; none is left alone.
template <class... A> using OrrinFunctionCall = Engine::TypedCall<A...>;

}
}
