#pragma once

#include "Script.h"

namespace Journey {

/// What a condition found in the game.
struct Verdict {
    bool holds = false;
    std::string found; // for the message of a step that fails
};

/// Looks at the game as it is now: "state Home", "not text Paused", "balance coins >= 50". Throws Failure for words
/// that are no condition.
Verdict Check(const Step& condition);

}
