#include "placeables/Register.h"

#include "placeables/instancing/MeshInstancing.h"

namespace Brenvik::Velmora {

void RegisterPlaceables() { MeshInstancing::Register(); }

}
