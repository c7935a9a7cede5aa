#include "economy/Register.h"

namespace Brenvik::Velmora {

void RegisterEconomy() {}

}
