/*
 * Gives each portal its arrival: another world, a gadget's stage, or the previous world.
 */
#include "run/interludes/Portals.h"

#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

void WorldPortal::Begin(WorldData& nextWorld) {
    if (!MayBegin()) return;
    world = &nextWorld;
    Teleport::Begin();
}

void WorldPortal::Arrive() {
    // During a boss fight `world` isn't used, and the controller gets no target from here.
    if (run.runnerStateData->isBossFightActive)
        run.TeleportToNextWorldAndEndBossFight();
    else
        run.TeleportToNewWorld(world, false, false);
}

void GadgetPortal::Arrive() { run.TeleportToGadgetStage(nullptr); }

void WayBack::Arrive() { run.TeleportToPreviousWorldAndIncreaseSpeed(); }

}
