#include "movement/Register.h"

namespace Brenvik::Velmora {

void RegisterMovement() {}

}
