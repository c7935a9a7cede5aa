#include "events/missions/Register.h"

#include "events/missions/RunnerSpecialEventUiController.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/tables/SpecialEventsRewardsConfig.h"
#include "events/missions/tables/SpecialEventsWorldsData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RegisterMissions() {
    RegisterGoalType();
    GoalState::Register();
    SpecialEventsGoalsConfig::Register();
    SpecialEventsRewardsConfig::Register();
    SpecialEventsGoalsData::Register();
    SpecialEventsWorldsData::Register();
    SpecialEventState::Register();
    SpecialEventsStateController::Register();
    SpecialEventsManager::Register();
    RunnerSpecialEventUiController::Register();
}

}
