/*
 * Makes the close button of a loading screen raise the Skip action, and describes that button to
 * the registry as a field.
 */
#include "settings/LoadingUIController.h"

#include "app/ui/GameActionButton.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void LoadingUIController::OnAwake() {
    UIController::OnAwake();
    // The button has to be assigned before the controller awakes.
    debugCloseButton->RegisterClick(*gameStateManager, GameAction::Skip);
}

void LoadingUIController::Register() {
    Engine::Class<LoadingUIController, UIController>("LoadingUIController")
        .Field("DebugCloseButton", &LoadingUIController::debugCloseButton);
}

}
