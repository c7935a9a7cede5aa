#include "events/Register.h"

#include "engine/registry/Class.h"
#include "events/missions/GoalState.h"
#include "events/missions/GoalType.h"
#include "events/missions/RunnerSpecialEventUiController.h"
#include "events/missions/SpecialEventsManager.h"

namespace Brenvik::Velmora {

void RegisterEvents() {
    RunnerSpecialEventUiController::Register();

    Engine::Enumeration<EventType>("EventType", {{"None", EventType::None},
                                                 {"Running", EventType::Running},
                                                 {"NonRunning", EventType::NonRunning},
                                                 {"Special", EventType::Special}});
    RegisterGoalType();
    SpecialEventsManager::Register();
}

}
