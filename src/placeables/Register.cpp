#include "placeables/Register.h"

#include "placeables/MeshInstancing.h"

namespace Brenvik::Velmora {

void RegisterPlaceables() { MeshInstancing::Register(); }

}
