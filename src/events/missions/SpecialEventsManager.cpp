#include "events/missions/SpecialEventsManager.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void SpecialEventsManager::Register() {
    Engine::Class<SpecialEventsManager, Engine::Component>("SpecialEventsManager");
}

}
