#include "tutorials/Register.h"

namespace Brenvik::Velmora {

void RegisterTutorials() {}

}
