#include "events/Register.h"

#include "events/missions/GoalType.h"
#include "events/missions/SpecialEventsManager.h"

namespace Brenvik::Velmora {

void RegisterEvents() {
    RegisterGoalType();
    SpecialEventsManager::Register();
}

}
