/*
 * Turns a failed lookup into an exception that names the key, so the Configure functions get a
 * reference and need no null check.
 */
#include "sequencer/properties/PropertyReflectionCompiledOutput.h"

namespace Pentaro::Orrin::Compiler {

const Engine::Member& PropertyReflectionCompiledOutput::Find(uint64_t key) {
    if (const Engine::Member* member = Engine::Registry::FindByKey(key)) return *member;
    throw Engine::KeyNotFoundError("no member has the key " + std::to_string(key));
}

}
