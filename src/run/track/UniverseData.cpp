#include "run/track/UniverseData.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void UniverseData::Register() { Engine::Class<UniverseData, Engine::Asset>("UniverseData"); }

}
