/*
 * Wires the loading pop-up's one button, meant for debugging, to the Skip action, and registers
 * the class and that button by name.
 */
#include "settings/dialogs/LoadingUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void LoadingUIController::OnAwake() {
    UIController::OnAwake();
    debugCloseButton->RegisterClick(*gameStateManager, GameAction::Skip);
}

void LoadingUIController::Register() {
    Engine::Class<LoadingUIController, UIController>("LoadingUIController")
        .Field("DebugCloseButton", &LoadingUIController::debugCloseButton);
}

}
