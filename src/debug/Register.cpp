#include "debug/Register.h"

namespace Brenvik::Velmora {

void RegisterDebug() {}

}
