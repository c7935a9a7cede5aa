#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/values/Json.h"

namespace Brenvik::SimpleJsonUtils {

/// The node itself when it is an array, else a new array that holds it; missing for missing.
Engine::Json EnsureJsonArray(const Engine::Json& node);
Engine::Json CreateJsonArray(const std::vector<std::string>& texts);
/// The texts of an array's items, or of a single value. None when there is no node.
std::optional<std::vector<std::string>> CreateList(const Engine::Json& node);

// For documents that count whole or not at all. Quoted values are read too, and a missing or null one is 0 or false.
// Anything else throws FormatError.
int StrictInt(const Engine::Json& node);
bool StrictBool(const Engine::Json& node);

}
