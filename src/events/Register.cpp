#include "events/Register.h"

#include "events/missions/GoalType.h"
#include "events/missions/RunnerSpecialEventUiController.h"
#include "events/missions/SpecialEventsManager.h"

namespace Brenvik::Velmora {

void RegisterEvents() {
    RunnerSpecialEventUiController::Register();

    RegisterGoalType();
    SpecialEventsManager::Register();
}

}
