#pragma once

#include "engine/registry/Class.h"
#include "engine/values/Json.h"

namespace Engine {

/// Registered fields as JSON by name, in order of declaration: numbers and enumerations as numbers, flags bare, lists
/// as arrays, references to assets by path. Read back field for field; a missing one keeps the constructor's value, and
/// so does one that makes no sense.
Json ToJson(const Type& type, const void* record);
void FromJson(const Json& json, const Type& type, void* record);
/// One value of any registered kind: a list of records, say.
Json ToJson(const ValueType& type, const void* value);
void FromJson(const Json& json, const ValueType& type, void* value);

template <class T> Json ToJson(const T& value) { return ToJson(ValueTypeOf<T>(), &value); }
template <class T> T FromJson(const Json& json) {
    T value{};
    FromJson(json, ValueTypeOf<T>(), &value);
    return value;
}

}
