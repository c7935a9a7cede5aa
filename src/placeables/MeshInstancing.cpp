#include "placeables/MeshInstancing.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void MeshInstancing::Register() { Engine::Class<MeshInstancing, Engine::Component>("MeshInstancing"); }

}
