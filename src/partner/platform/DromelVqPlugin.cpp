/*
 * Passes the plug-in's analytics events on to the game's tracking manager and gives out the root
 * of the dialogs. Both methods start at DromelGameCommonMain's instance and look it up afresh on
 * each call, so nothing is kept here.
 */
#include "partner/platform/DromelVqPlugin.h"

#include "core/analytics/TrackingManager.h"
#include "partner/DMVqManager.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "screens/states/VqGameStateManager.h"

namespace Dromel {

void DromelVqPlugin::AddKvBQEvents(const KvBQEvent& event) {
    Brenvik::TrackingManager& tracking =
        *DromelGameCommonMain::Instance()->gameStateManager->dmVqManager->trackingManager;
    tracking.AddEvent(event.groupId, event.eventId, event.elapsedTime, event.p1, event.p2, event.p3, event.p4, event.p5,
                      event.customData);
}

DromelCommonMain* DromelVqPlugin::GetDromelCommonMain() const { return DromelGameCommonMain::Instance().Get(); }

}
