#pragma once

#include <string>
#include <vector>

#include "engine/values/Json.h"

namespace Mutants {

/// Names of members and numbers of items. It leads on through texts that hold JSON or a list with commas.
using Path = std::vector<std::string>;

/// One thing that is wrong in the documents.
struct Mutation {
    Path path;
    std::string kind;   // "missing", "zero", "cut"...
    Engine::Json value; // what stands there instead; missing for nothing

    /// As in "stored/LocalState.nORs=negative".
    std::string Name() const;
};
using Mutations = std::vector<Mutation>;

/// Every way in which a value of the documents can be wrong. Their top level only sorts them, and stays. Of a list's
/// items, only those count that show something which no earlier one had.
Mutations ListMutations(const Engine::Json& documents);

/// Deals them out to as few starts of the game as may be, so that none hides another one of its start.
std::vector<Mutations> DealToStarts(Mutations mutations, size_t mostInOneStart, uint64_t seed);

/// A copy with `value` at that place, or without the place if `value` is missing.
Engine::Json With(const Engine::Json& document, const Path& path, const Engine::Json& value);

}
