#pragma once

#include "engine/registry/Class.h"
#include "engine/values/Json.h"

namespace Engine {

/// Registered fields as JSON by name, in order of declaration: numbers and enumerations as numbers, flags bare, lists as
/// arrays, references to assets by path. Read back field for field; a missing one keeps the constructor's value.
Json ToJson(const Type& type, const void* record);
void FromJson(const Json& json, const Type& type, void* record);

template <class T>
Json ToJson(const T& record) {
    return ToJson(*FindType(typeid(T)), &record);
}
template <class T>
T FromJson(const Json& json) {
    T record;
    FromJson(json, *FindType(typeid(T)), &record);
    return record;
}

}
