/*
 * Adds one to the goal for passing through a wall's hole each time it fires, and leaves the
 * bookkeeping to the events manager.
 */
#include "run/placeables/triggers/WallTunnelTrigger.h"

#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalType.h"
#include "run/controller/RunnerController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void WallTunnelTrigger::TriggerAction() {
    runnerController->specialEventsManager->TryToUpdateGoal(GoalType::PassThroughTheWallHole, 1);
}

void WallTunnelTrigger::Register() { Class<WallTunnelTrigger, BaseTrigger>("WallTunnelTrigger"); }

}
