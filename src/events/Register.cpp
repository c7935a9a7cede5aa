#include "events/Register.h"

#include "events/missions/SpecialEventsManager.h"

namespace Brenvik::Velmora {

void RegisterEvents() { SpecialEventsManager::Register(); }

}
