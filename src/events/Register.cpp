#include "events/Register.h"

#include "events/missions/Register.h"

namespace Brenvik::Velmora {

void RegisterEvents() { RegisterMissions(); }

}
