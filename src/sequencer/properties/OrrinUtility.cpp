/*
 * Takes sequence keys from the engine's own hash, so there is no second algorithm to keep in step.
 */
#include "sequencer/properties/OrrinUtility.h"

#include "engine/registry/Registry.h"

namespace Pentaro::Orrin {

uint64_t OrrinUtility::HashString(std::string_view text) { return Engine::HashOf(text); }

}
