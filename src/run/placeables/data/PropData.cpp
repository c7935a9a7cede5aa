/*
 * Registers the scenery entry, which adds no fields to its base.
 */
#include "run/placeables/data/PropData.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PropData::Register() { Class<PropData, PlaceableProxyData>("PropData"); }

}
