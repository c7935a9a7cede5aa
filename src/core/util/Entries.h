#pragma once

#include <functional>

#include "engine/objects/List.h"
#include "engine/values/Json.h"

namespace Brenvik {

/// Reads a list from outside entry by entry: one for which `read` throws is logged under `what` and left out, and the
/// others count. A single record is a list of one, and what is missing is an empty one. Returns how many were left out.
int ForEachEntry(const Engine::Json& list, std::string_view what,
                 const std::function<void(const Engine::Json& entry)>& read);

/// What `read` makes of each entry, without those for which it throws.
template <class F> auto ReadEntries(const Engine::Json& list, std::string_view what, F read) {
    Engine::List<std::invoke_result_t<F, const Engine::Json&>> values;
    ForEachEntry(list, what, [&](const Engine::Json& entry) { values.push_back(read(entry)); });
    return values;
}

}
