/*
 * Registers the mission types in one pass: configurations, tables, saved state and the manager
 * first, then the cells, screens and other components. The calls hand nothing to one another here.
 * A new mission type needs its own line in this list, or has to be registered from one of the
 * functions called.
 */
#include "events/missions/Register.h"

#include "events/missions/SpecialEventGlobeController.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/cells/SimpleCellViews.h"
#include "events/missions/cells/SpecialEventRunnerCellView.h"
#include "events/missions/screens/DebugSpecialEventUiController.h"
#include "events/missions/screens/EventsScrollViewController.h"
#include "events/missions/screens/EventsUIController.h"
#include "events/missions/screens/MissionNotices.h"
#include "events/missions/screens/NewSpecialEventsUIController.h"
#include "events/missions/tables/NameTables.h"
#include "events/missions/tables/SpecialEventsRewardsConfig.h"
#include "events/missions/tables/SpecialEventsWorldsData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RegisterMissions() {
    // These types hold or manage the data of missions and have no view of their own.
    SpecialEventsGoalsConfig::Register();
    SpecialEventsRewardsConfig::Register();
    SpecialEventsGoalsData::Register();
    SpecialEventsWorldsData::Register();
    SpecialEventsRewardsData::Register();
    SpecialEventsEventData::Register();
    SpecialEventState::Register();
    SpecialEventsStateController::Register();
    SpecialEventsManager::Register();

    // From here on come the types that show missions.
    EventCellView::Register();
    SpecialEventRunnerCellView::Register();
    // A free function, unlike its neighbours, which are static members of the class they register.
    RegisterSimpleCellViews();
    EventsScrollViewController::Register();
    EventsUIController::Register();
    NewSpecialEventsUIController::Register();
    EventsBannerUIController::Register();
    EventsInfoUIController::Register();
    UnlockSpecialEventsUIController::Register();
    SpecialEventGlobeController::Register();
    DebugSpecialEventUiController::Register();
}

}
