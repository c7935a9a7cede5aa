#pragma once

#include "engine/objects/Asset.h"
#include "engine/values/Json.h"

namespace Pentaro::Orrin {

/// A sequence in a file of its own; see docs/sequences.md. It is read anew for each object that plays it, as its paths
/// start there.
class SequenceFile : public Engine::Asset {
public:
    Engine::Json json;

    /// Teaches content to read sequences, and the checker to look at them.
    static void Register();
};

}
