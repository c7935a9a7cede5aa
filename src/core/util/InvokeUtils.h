#pragma once

#include <span>
#include <string_view>

#include "engine/registry/Value.h"

namespace Brenvik::InvokeUtils {

/// Calls an operation that the object's class registered, by name and number of arguments. None when there is no such
/// operation. An argument that is none, or an object that is gone, becomes the parameter's zero value.
Engine::Value Invoke(Engine::Object& objectThis, std::string_view name, std::span<const Engine::Value> parameters = {});

}
