/*
 * Registers the world rules as an asset without fields of its own.
 */
#include "run/track/WorldConfigurationRules.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void WorldConfigurationRules::Register() { Class<WorldConfigurationRules, Asset>("WorldConfigurationRules"); }

}
