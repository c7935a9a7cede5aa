/*
 * Ties a ScreenOffsetAdjuster to the life of a UI controller: started on awake, called on each
 * late update and ended on unload, each time after the base class has done its part. The adjuster
 * is a field filled from content, and gameStateManager must be set before OnAwake.
 */
#include "app/fitting/OffsetedUIController.h"

#include "app/fitting/ScreenOffsetAdjuster.h"
#include "app/managers/VqAdManager.h"
#include "app/states/VqGameStateManager.h"
#include "app/ui/UIManager.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void OffsetedUIController::OnAwake() {
    UIController::OnAwake();
    screenOffsetAdjuster->Init(*gameStateManager->uIManager, *gameStateManager->adManager);
}

void OffsetedUIController::OnLateUpdate() {
    UIController::OnLateUpdate();
    screenOffsetAdjuster->OnLateUpdate();
}

void OffsetedUIController::OnUnload() {
    UIController::OnUnload();
    screenOffsetAdjuster->DeInit();
}

void OffsetedUIController::Register() {
    Engine::Class<OffsetedUIController, UIController>("OffsetedUIController")
        .Field("ScreenOffsetAdjuster", &OffsetedUIController::screenOffsetAdjuster);
}

}
